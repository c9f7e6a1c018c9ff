/** Mock of React Native's native renderer: receives the views, lays them out as phones do, and reports their sizes. */
import { translationOf } from './boxes';
import { computeLayout } from './layout';
import {
  type Box,
  insetsOf,
  isInput,
  isModal,
  type Node,
  type Point,
  type Properties,
  pageOf,
  type Screen,
} from './nodes';
import type { VirtualClock } from './virtualClock';

type HandleEvent = (handle: unknown, name: string, event: object) => void;
type MeasureCallback = (...numbers: number[]) => void;

export type Renderer = ReturnType<typeof createRenderer>;

export function createRenderer(screen: Screen, clock: VirtualClock) {
  let roots: readonly Node[] = [];
  let boxes = new Map<unknown, Box>();
  let handleEvent: HandleEvent = () => {};
  let isUpdateScheduled = false;
  let changedAt = 0;
  let focused: Node | undefined;
  const emittedLayouts = new Map<unknown, string>();
  const scrolled = new Map<unknown, Point>();
  /** Properties that native animations set without React. */
  const overrides = new Map<unknown, Properties>();
  /** Styles that React Native silently ignores. */
  const problems = new Set<string>();

  function scheduleUpdate(): void {
    changedAt = clock.now();
    if (isUpdateScheduled) return;
    isUpdateScheduled = true;
    clock.setTimeout(() => {
      isUpdateScheduled = false;
      updateBoxes();
      emitLayoutEvents();
    }, 0);
  }

  function updateBoxes(): void {
    const shown = roots.map(current);
    const frames = computeLayout(shown, screen, (problem) => problems.add(problem));
    const next = new Map<unknown, Box>();
    const walk = (node: Node, origin: Point, path: readonly Node[]) => {
      const frame = frames.get(node);
      if (!frame) return;
      // iPhones keep a closed modal window until React receives this event.
      if (isModal(node) && node.props.visible === false) return handleEvent(node.handle, 'topDismiss', {});
      if (node.kind.endsWith('InputAccessoryView')) return; // shown on the keyboard
      if (node.props.display === 'none') return; // its content keeps the last size
      const shift = translationOf(node);
      const page = isModal(node)
        ? { x: 0, y: 0 }
        : { x: origin.x + frame.x + shift.x, y: origin.y + frame.y + shift.y };
      next.set(node.handle, { ...frame, node, page, path });
      const { x, y } = scrollOf(node);
      for (const child of node.children) walk(child, { x: page.x - x, y: page.y - y }, [...path, node]);
    };
    for (const root of shown) walk(root, pageOf(screen), []);
    boxes = next;
  }

  function current(node: Node): Node {
    return { ...node, props: { ...node.props, ...overrides.get(node.handle) }, children: node.children.map(current) };
  }

  function emitLayoutEvents(): void {
    for (const { node, page, x, y, width, height } of boxes.values()) {
      const layout = { x, y, width, height };
      const text = JSON.stringify(layout);
      if (emittedLayouts.get(node.handle) === text) continue;
      emittedLayouts.set(node.handle, text);
      if (node.props.onLayout) handleEvent(node.handle, 'topLayout', { layout });
      if (node.kind === 'RNCSafeAreaProvider') {
        const insets = insetsOf(screen, { ...page, width, height });
        handleEvent(node.handle, 'topInsetsChange', { insets, frame: layout });
      }
    }
  }

  /** Lays out pending changes first, as phones do before they measure. */
  function getCurrentBox({ handle }: Node): Box | undefined {
    if (isUpdateScheduled) updateBoxes();
    return boxes.get(handle);
  }

  const scrollOf = (node: Node): Point => scrolled.get(node.handle) ?? { x: 0, y: 0 };

  function scrollTo(node: Node, x: number, y: number): void {
    const box = getCurrentBox(node);
    const content = box?.node.children
      .map(({ handle }) => boxes.get(handle))
      .find((child) => child && child.height > 0);
    if (!box || !content) return;
    const clamp = (offset: number, total: number, visible: number) => Math.max(0, Math.min(offset, total - visible));
    const contentOffset = { x: clamp(x, content.width, box.width), y: clamp(y, content.height, box.height) };
    // Phones count from the left, even if the content starts at the right.
    const startX = screen.isRTL ? Math.max(0, content.width - box.width) : 0;
    scrolled.set(node.handle, { x: contentOffset.x - startX, y: contentOffset.y });
    updateBoxes();
    handleEvent(node.handle, 'topScroll', {
      contentOffset,
      contentSize: { width: content.width, height: content.height },
      layoutMeasurement: { width: box.width, height: box.height },
      zoomScale: 1,
    });
    scheduleUpdate();
  }

  function override({ handle }: Node, props: Properties): void {
    overrides.set(handle, { ...overrides.get(handle), ...props });
    scheduleUpdate();
  }

  const checked = (node: Node): Node => {
    for (const problem of ignoredStyles(node)) problems.add(problem);
    return node;
  };
  const change = (node: Node, children: readonly Node[], props?: Properties): Node =>
    checked({ ...node, children, props: { ...node.props, ...props } });

  return {
    screen,
    problems,
    scrollOf,
    scrollTo,
    /** All boxes except those that can be neither seen nor touched. */
    boxes: () => [...boxes.values()].filter(({ node, path }) => ![...path, node].some(isInvisible)),
    boxOf: ({ handle }: Node) => boxes.get(handle),
    /** The text field that has the focus. */
    focused: () => focused,
    /** The time of the last change on the screen. */
    changedAt: () => changedAt,
    emit: ({ handle }: Node, event: string, payload: object = {}) => handleEvent(handle, event, payload),
    overrideByTag(tag: number, props: Properties) {
      const box = [...boxes.values()].find(({ node }) => node.tag === tag);
      if (box) override(box.node, props);
    },

    /** Returns positions and sizes to React Native. */
    nativeDOM: {
      linkRootNode: () => ({}),
      setNativeProps: override,
      measure(node: Node, emit: MeasureCallback) {
        const box = getCurrentBox(node);
        if (box) emit(box.x, box.y, box.width, box.height, box.page.x, box.page.y);
      },
      measureInWindow(node: Node, emit: MeasureCallback) {
        const box = getCurrentBox(node);
        // Android measures from below the status bar, unless the app is drawn edge to edge.
        if (box) emit(box.page.x, box.page.y - pageOf(screen).y, box.width, box.height);
      },
      getBoundingClientRect(node: Node) {
        const box = getCurrentBox(node);
        return box ? [box.page.x, box.page.y, box.width, box.height] : [0, 0, 0, 0];
      },
    },

    nativeFabricUIManager: {
      createNode: (tag: number, kind: string, _root: number, props: Properties | null, handle: unknown): Node =>
        checked({ tag, kind, props: props ?? {}, handle, children: [] }),
      cloneNode: (node: Node) => change(node, node.children),
      cloneNodeWithNewProps: (node: Node, props: Properties) => change(node, node.children, props),
      cloneNodeWithNewChildren: (node: Node) => change(node, []),
      // React Native appends the new children afterwards.
      cloneNodeWithNewChildrenAndProps: (node: Node, props: Properties) => change(node, [], props),
      appendChild(parent: { children: Node[] }, child: Node) {
        parent.children.push(child);
        return parent;
      },
      createChildSet: () => [],
      appendChildToSet: (set: Node[], child: Node) => void set.push(child),
      completeRoot(_root: number, set: readonly Node[]) {
        roots = set;
        scheduleUpdate();
      },
      registerEventHandler(handler: HandleEvent) {
        handleEvent = handler;
      },
      dispatchCommand(node: Node, command: string, [x, y]: readonly unknown[] = []) {
        if (command === 'scrollTo') scrollTo(node, Number(x), Number(y));
        if (command === 'focus' || command === 'blur') {
          focused = command === 'focus' ? node : undefined;
          handleEvent(node.handle, command === 'focus' ? 'topFocus' : 'topBlur', {});
        }
      },
      sendAccessibilityEvent() {},
      unstable_getCurrentEventPriority() {},
      setIsJSResponder() {},
    },
  };
}

const isInvisible = ({ props }: Node) => props.opacity === 0 && props.pointerEvents === 'none';

/** Returns a problem for each style that React Native dropped because phones don't support it. */
function ignoredStyles(node: Node): string[] {
  const { style } = (node.handle as { pendingProps?: Properties }).pendingProps ?? {};
  if (isInput(node)) return []; // text fields rename some styles
  return Object.entries(flattened(style))
    .filter(([name, value]) => value != null && !(name in node.props))
    .map(([name, value]) => `${node.kind} doesn't support the style ${name}: ${JSON.stringify(value)}`);
}

const flattened = (style: unknown): Properties =>
  Array.isArray(style) ? Object.assign({}, ...style.map(flattened)) : ((style || {}) as Properties);
