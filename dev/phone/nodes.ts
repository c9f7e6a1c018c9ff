/** What React Native hands to its native half: views with properties that are already checked and flattened. */
export type Properties = Readonly<Record<string, unknown>>;
export type Node = {
  readonly tag: number;
  readonly kind: string;
  readonly props: Properties;
  /** React's own record of the view: the same for all its versions. Events are sent to it. */
  readonly handle: unknown;
  readonly children: readonly Node[];
};

export type Point = { readonly x: number; readonly y: number };
export type Frame = Point & { readonly width: number; readonly height: number };
/** A view in its place on the screen, with the views around it, from the outermost inwards. */
export type Box = Frame & { readonly node: Node; readonly page: Point; readonly path: readonly Node[] };

export type Screen = {
  readonly platform: 'android' | 'ios';
  readonly width: number;
  readonly height: number;
  /** Pixels in a point. */
  readonly scale: number;
  readonly fontScale: number;
  readonly isRTL: boolean;
  /** What clock, notch and navigation cover. */
  readonly bars: { readonly top: number; readonly bottom: number };
  /** Android apps that are not drawn edge to edge have their page between the bars. Modal layers still reach under them. */
  readonly isEdgeToEdge: boolean;
};

/** The part of the window that the page has. */
export const pageOf = ({ platform, width, height, bars, isEdgeToEdge }: Screen): Frame =>
  isEdgeToEdge || platform === 'ios'
    ? { x: 0, y: 0, width, height }
    : { x: 0, y: bars.top, width, height: height - bars.top - bars.bottom };

/** Its children are texts, and no boxes of their own. */
export const isText = ({ kind }: Node) => kind === 'RCTText' || kind === 'RCTSelectableText';
export const isInput = ({ kind }: Node) => kind === 'AndroidTextInput' || kind.endsWith('TextInputView');
export const isModal = ({ kind }: Node) => kind.includes('ModalHostView');
export const isScrollView = ({ kind }: Node) => kind.endsWith('ScrollView');

export const textsOf = ({ kind, props, children }: Node): readonly string[] =>
  kind === 'RCTRawText' ? [String(props.text)] : children.flatMap(textsOf);

/** How far the bars reach into a part of the window. */
export const insetsOf = ({ height, bars }: Screen, frame: Frame) => ({
  top: Math.max(0, bars.top - frame.y),
  right: 0,
  bottom: Math.max(0, frame.y + frame.height - (height - bars.bottom)),
  left: 0,
});
