/** React Native's drawing side, as far as it takes to read the screen and press it. Nothing is measured or painted. */
type Properties = Readonly<Record<string, unknown>>;
type Node = { kind: string; props: Properties | null; handle: unknown; children: readonly Node[] };
type HandleEvent = (handle: unknown, name: string, event: object) => void;

const layout = { x: 0, y: 0, width: 390, height: 800 };

export function createDrawing() {
  let screen: readonly Node[] = [];
  let handleEvent: HandleEvent = () => {};
  const laidOut = new Set<unknown>();

  /** Some views draw their content once they know their size. */
  function tellLayout({ props, handle, children }: Node): void {
    if (props?.onLayout && !laidOut.has(handle)) {
      laidOut.add(handle);
      handleEvent(handle, 'topLayout', { layout });
    }
    children.forEach(tellLayout);
  }

  const textsOf = ({ kind, props, children }: Node): readonly string[] =>
    kind === 'RCTRawText' ? [String(props?.text)] : children.flatMap(textsOf);

  const change = (node: Node, children: readonly Node[], props?: Properties): Node => ({
    ...node,
    children,
    props: { ...node.props, ...props },
  });

  const find = (testID: string, nodes = screen): Node | undefined => {
    for (const node of nodes) {
      const found = node.props?.testID === testID ? node : find(testID, node.children);
      if (found) return found;
    }
    return undefined;
  };

  return {
    texts: () => screen.flatMap(textsOf),
    press(testID: string) {
      const target = find(testID)?.handle;
      const finger = { identifier: 1, target, timestamp: 1, pageX: 20, pageY: 20 };
      handleEvent(target, 'topTouchStart', { ...finger, touches: [finger], changedTouches: [finger] });
      handleEvent(target, 'topTouchEnd', { ...finger, touches: [], changedTouches: [finger] });
    },
    nativeFabricUIManager: {
      createNode: (_tag: number, kind: string, _root: number, props: Properties, handle: unknown): Node => {
        return { kind, props, handle, children: [] };
      },
      cloneNode: (node: Node) => change(node, node.children),
      cloneNodeWithNewProps: (node: Node, props: Properties) => change(node, node.children, props),
      cloneNodeWithNewChildren: (node: Node) => change(node, []),
      // The new children follow one by one.
      cloneNodeWithNewChildrenAndProps: (node: Node, props: Properties) => change(node, [], props),
      appendChild(parent: { children: Node[] }, child: Node) {
        parent.children.push(child);
        return parent;
      },
      createChildSet: () => [],
      appendChildToSet: (set: Node[], child: Node) => void set.push(child),
      completeRoot(_root: number, set: readonly Node[]) {
        screen = set;
        setTimeout(() => set.forEach(tellLayout), 0);
      },
      registerEventHandler(handler: HandleEvent) {
        handleEvent = handler;
      },
      unstable_getCurrentEventPriority() {},
      setIsJSResponder() {},
    },
  };
}
