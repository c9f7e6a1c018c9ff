/** The views that React Native passes to its native half, with checked and flattened properties. */
export type Properties = Readonly<Record<string, unknown>>;
export type Node = {
  readonly tag: number;
  readonly kind: string;
  readonly props: Properties;
  /** React's record of the view, the same for all its versions. Events are sent to it. */
  readonly handle: unknown;
  readonly children: readonly Node[];
};

export type Point = { readonly x: number; readonly y: number };
export type Frame = Point & { readonly width: number; readonly height: number };
/** A laid-out view. `page` is its position on the screen, `path` its ancestors from the outermost inwards. */
export type Box = Frame & { readonly node: Node; readonly page: Point; readonly path: readonly Node[] };

export type Screen = {
  readonly platform: 'android' | 'ios';
  readonly width: number;
  readonly height: number;
  /** Pixels per point. */
  readonly scale: number;
  readonly fontScale: number;
  readonly isRTL: boolean;
  /** The heights of the status bar (with the notch) and the navigation bar. */
  readonly bars: { readonly top: number; readonly bottom: number };
  /** If `false`, an Android app's page stands between the bars. Modal layers still reach under them. */
  readonly isEdgeToEdge: boolean;
  /** Whether the app contains the web view's native half. An app without ads and order page may leave it out. */
  readonly hasWebView: boolean;
  /** Whether the app contains the storage library's native half. Without it, the screen must not start. */
  readonly hasStorage: boolean;
};

/** Returns the part of the window that the page covers. */
export const pageOf = ({ platform, width, height, bars, isEdgeToEdge }: Screen): Frame =>
  isEdgeToEdge || platform === 'ios'
    ? { x: 0, y: 0, width, height }
    : { x: 0, y: bars.top, width, height: height - bars.top - bars.bottom };

/** Whether the children are text, without boxes of their own. */
export const isText = ({ kind }: Node) => kind === 'RCTText' || kind === 'RCTSelectableText';
export const isInput = ({ kind }: Node) => kind === 'AndroidTextInput' || kind.endsWith('TextInputView');
export const isModal = ({ kind }: Node) => kind.includes('ModalHostView');
export const isScrollView = ({ kind }: Node) => kind.endsWith('ScrollView');

export const textsOf = ({ kind, props, children }: Node): readonly string[] =>
  kind === 'RCTRawText' ? [String(props.text)] : children.flatMap(textsOf);

/** Returns how far the bars reach into a part of the window. */
export const insetsOf = ({ height, bars }: Screen, frame: Frame) => ({
  top: Math.max(0, bars.top - frame.y),
  right: 0,
  bottom: Math.max(0, frame.y + frame.height - (height - bars.bottom)),
  left: 0,
});
