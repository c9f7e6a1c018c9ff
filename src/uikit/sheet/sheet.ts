import type { TimerHandle, Timers } from '~/platform/ports';
import type { BottomSheetOptions, SheetContent } from './sheetOptions';
import {
  afterRelease,
  allowedFraction,
  BS_FINAL_POSITION,
  BS_INTIAL_POSITION,
  type Drag,
  draggedHeight,
  grownFraction,
  heightIn,
  type SheetHeights,
  takesDrag,
} from './sheetRules';

/** What is drawn. The content stays after hiding: a toggle shows it again. */
export type SheetState = Pick<
  BottomSheetOptions,
  'onClose' | 'dismissButtonText' | 'disablePanToClose' | 'overlayTextContent'
> & {
  isShown: boolean;
  content?: SheetContent;
  /** Hides the sheet as long as it shows the content that this was made for. */
  close: () => Promise<void>;
  /** The sheet stands as high as it goes: now its content may scroll. */
  isScrollEnabled: boolean;
  heights: SheetHeights;
  windowHeight: number;
};

type SheetPorts = {
  /** Draws the state; `onDrawn` runs when it is on the screen. */
  draw(state: SheetState, onDrawn?: () => void): void;
  motion: SheetMotion;
  timers: Timers;
  /** How large texts are beside English ones of the usual size. */
  textSize(): number;
  listeners(): SheetListeners;
};

/** Moves the sheet's upper edge. A new movement ends the one before, whose `onEnd` is called first. */
export type SheetMotion = {
  glide(height: number, onEnd: (isUndisturbed: boolean) => void): void;
  spring(height: number): void;
  jump(height: number): void;
  stop(): void;
};

export type SheetListeners = {
  /** The sheet begins to hide. */
  onHideBottomsheet?: () => void;
  onOpened?: (ingressType?: string) => void;
  onClosed?: () => void;
};

type Hiding = { done: Promise<void>; finish(): void };

export type Sheet = ReturnType<typeof createSheet>;

/** What follows what when the sheet is opened, dragged, resized and hidden, while any of it may still be going on. */
export function createSheet({ draw, motion, timers, textSize, listeners }: SheetPorts, windowHeight: number) {
  let hiding: Hiding | undefined;
  let isContentScrolled = false;
  let overlayTimer: TimerHandle;
  /** As shares of the window's height, so that the sheet keeps them when the window changes. */
  let places: SheetHeights = { initial: BS_INTIAL_POSITION, maximum: BS_FINAL_POSITION, steady: 0 };
  let state: SheetState = {
    isShown: false,
    close: hideBottomSheet,
    isScrollEnabled: false,
    heights: inWindow(places, windowHeight),
    windowHeight,
  };

  function change(changes: Partial<SheetState>, onDrawn?: () => void) {
    state = { ...state, ...changes };
    draw(state, onDrawn);
  }
  function place(changes: Partial<SheetHeights>, height = state.windowHeight) {
    places = { ...places, ...changes };
    change({ heights: inWindow(places, height), windowHeight: height });
  }

  function transitionTo(steady: number, onEnd?: (isUndisturbed: boolean) => void) {
    motion.glide(heightIn(state.windowHeight, steady), (isUndisturbed) => {
      place({ steady });
      onEnd?.(isUndisturbed);
    });
  }

  function renderBottomSheet(content: SheetContent, options: BottomSheetOptions = {}): void {
    hiding?.finish();
    isContentScrolled = false;
    const { overlayTextContent, onClose, dismissButtonText, disablePanToClose } = options;
    const close = async () => {
      if (state.isShown && state.close === close) await hideBottomSheet();
    };
    const shown = { isShown: true, content, close, overlayTextContent, onClose, dismissButtonText, disablePanToClose };
    change(shown, () => {
      if (!hiding) open(options);
    });
  }

  function open({ initialPosition, finalPosition, onOpen, overlayContentTimeout, ingressType }: BottomSheetOptions) {
    place({
      initial: grownFraction(allowedFraction(initialPosition, BS_INTIAL_POSITION), textSize()),
      maximum: grownFraction(allowedFraction(finalPosition, BS_FINAL_POSITION), textSize()),
    });
    transitionTo(places.initial, scrollWhenFull);
    timers.clear(overlayTimer);
    onOpen?.();
    if (overlayContentTimeout)
      overlayTimer = timers.set(() => change({ overlayTextContent: undefined }), overlayContentTimeout);
    listeners().onOpened?.(ingressType);
  }

  function toggleVisibility(): Promise<void> {
    if (places.steady !== 0) return hideBottomSheet();
    hiding?.finish();
    isContentScrolled = false;
    change({ isShown: true });
    return new Promise((resolve) => transitionTo(places.initial, () => resolve()));
  }

  /** Whoever hides a sheet that is already hiding waits for the same end. */
  function hideBottomSheet(): Promise<void> {
    return (hiding ?? hide()).done;
  }

  function hide(): Hiding {
    listeners().onHideBottomsheet?.();
    let complete = () => {};
    const own: Hiding = {
      done: new Promise((resolve) => {
        complete = resolve;
      }),
      // Also called by an opening that comes meanwhile: the sheet then stays, but the content that was hiding has closed.
      finish() {
        if (hiding !== own) return;
        hiding = undefined;
        state = { ...state, isScrollEnabled: false };
        complete();
        state.onClose?.();
        listeners().onClosed?.();
      },
    };
    hiding = own;
    transitionTo(0, () => {
      if (hiding === own) change({ isShown: false, isScrollEnabled: false }, own.finish);
    });
    return own;
  }

  function resizeBottomSheet(fraction: number): Promise<void> {
    // A keyboard that goes with the sheet often asks for this too late.
    if (!state.isShown || hiding) return Promise.resolve();
    const maximum = grownFraction(fraction, textSize());
    place({ maximum });
    return new Promise((resolve) =>
      transitionTo(maximum, (isUndisturbed) => {
        scrollWhenFull(isUndisturbed);
        resolve();
      }),
    );
  }

  /** Nobody would think of dragging a sheet up that already stands as high as it goes. */
  function scrollWhenFull(isUndisturbed: boolean) {
    if (isUndisturbed && places.steady >= places.maximum) change({ isScrollEnabled: true });
  }

  const isFixed = () => Boolean(state.disablePanToClose || hiding);

  return {
    initialState: state,
    renderBottomSheet,
    toggleVisibility,
    hideBottomSheet,
    resizeBottomSheet,
    enableBottomSheetSwipe(isScrolled: boolean): void {
      isContentScrolled = isScrolled;
    },

    canBeDragged: () => !isFixed(),
    takesDrag: (drag: Drag) => !isFixed() && takesDrag(state.heights, isContentScrolled, drag),
    drag(dy: number): void {
      if (isFixed()) return;
      motion.stop();
      motion.jump(draggedHeight(state.heights, dy));
    },
    release(dy: number): void {
      if (isFixed()) return;
      const next = afterRelease(state.heights, dy);
      if (next === 'hide') hide();
      else if (next === 'toInitial') transitionTo(places.initial, () => change({ isScrollEnabled: false }));
      else if (next === 'springBack') motion.spring(state.heights.steady);
      else
        transitionTo(places.maximum, (isUndisturbed) => {
          if (isUndisturbed) change({ isScrollEnabled: true });
        });
    },

    /** Keeps the sheet's share of a window that was turned or divided. */
    fitWindow(height: number): void {
      if (height === state.windowHeight) return;
      motion.stop();
      place({}, height);
      motion.jump(state.heights.steady);
    },

    /** The sheet goes away with its page. */
    leave(): void {
      timers.clear(overlayTimer);
      hiding?.finish();
      state = { ...state, isShown: false };
    },
  };
}

const inWindow = ({ initial, maximum, steady }: SheetHeights, height: number): SheetHeights => ({
  initial: heightIn(height, initial),
  maximum: heightIn(height, maximum),
  steady: heightIn(height, steady),
});
