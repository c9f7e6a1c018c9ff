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
  /** The customer has dragged the sheet up: now its content may scroll. */
  isScrollEnabled: boolean;
  isOverlayContentVisible: boolean;
  heights: SheetHeights;
  windowHeight: number;
};

export type SheetPorts = {
  /** Draws the state; `onDrawn` runs when it is on the screen. */
  draw(state: SheetState, onDrawn?: () => void): void;
  motion: SheetMotion;
  timers: Timers;
  /** How much larger than drawn the customer wants texts. */
  textScale(): number;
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
export function createSheet({ draw, motion, timers, textScale, listeners }: SheetPorts, windowHeight: number) {
  let hiding: Hiding | undefined;
  let isContentScrolled = true;
  let overlayTimer: TimerHandle;
  let state: SheetState = {
    isShown: false,
    close: hideBottomSheet,
    isScrollEnabled: false,
    isOverlayContentVisible: false,
    heights: { initial: windowHeight * BS_INTIAL_POSITION, maximum: windowHeight * BS_FINAL_POSITION, steady: 0 },
    windowHeight,
  };

  function change(changes: Partial<SheetState>, onDrawn?: () => void) {
    state = { ...state, ...changes };
    draw(state, onDrawn);
  }
  const changeHeights = (heights: Partial<SheetHeights>) => change({ heights: { ...state.heights, ...heights } });

  function transitionTo(height: number, onEnd?: (isUndisturbed: boolean) => void) {
    motion.glide(height, (isUndisturbed) => {
      changeHeights({ steady: height });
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
    const isOverlayContentVisible = Boolean(overlayTextContent);
    change(
      {
        isShown: true,
        content,
        close,
        overlayTextContent,
        isOverlayContentVisible,
        onClose,
        dismissButtonText,
        disablePanToClose,
      },
      () => {
        if (!hiding) open(options);
      },
    );
  }

  function open({ initialPosition, finalPosition, onOpen, overlayContentTimeout, ingressType }: BottomSheetOptions) {
    const heightOf = (fraction: number) => state.windowHeight * grownFraction(fraction, textScale());
    changeHeights({
      initial: heightOf(allowedFraction(initialPosition, BS_INTIAL_POSITION)),
      maximum: heightOf(allowedFraction(finalPosition, BS_FINAL_POSITION)),
    });
    transitionTo(state.heights.initial);
    timers.clear(overlayTimer);
    onOpen?.();
    if (overlayContentTimeout)
      overlayTimer = timers.set(() => change({ isOverlayContentVisible: false }), overlayContentTimeout);
    listeners().onOpened?.(ingressType);
  }

  function toggleVisibility(): Promise<void> {
    if (state.heights.steady !== 0) return hideBottomSheet();
    hiding?.finish();
    change({ isShown: true });
    return new Promise((resolve) => transitionTo(state.heights.initial, () => resolve()));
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
    changeHeights({ maximum: state.windowHeight * fraction });
    return new Promise((resolve) => transitionTo(state.heights.maximum, () => resolve()));
  }

  const isHeld = () => Boolean(state.disablePanToClose || hiding);

  return {
    initialState: state,
    renderBottomSheet,
    toggleVisibility,
    hideBottomSheet,
    resizeBottomSheet,
    enableBottomSheetSwipe(isScrolled: boolean): void {
      isContentScrolled = isScrolled;
    },

    canBeDragged: () => !isHeld(),
    takesDrag: (drag: Drag) => !isHeld() && takesDrag(state.heights, isContentScrolled, drag),
    drag(dy: number): void {
      if (isHeld()) return;
      motion.stop();
      motion.jump(draggedHeight(state.heights, dy));
    },
    release(dy: number): void {
      if (isHeld()) return;
      const { initial, maximum, steady } = state.heights;
      const next = afterRelease(state.heights, dy);
      if (next === 'hide') hide();
      else if (next === 'toInitial') transitionTo(initial, () => change({ isScrollEnabled: false }));
      else if (next === 'springBack') motion.spring(steady);
      else
        transitionTo(maximum, (isUndisturbed) => {
          if (isUndisturbed) change({ isScrollEnabled: true });
        });
    },

    /** Keeps the sheet's share of a window that was turned or divided. */
    fitWindow(height: number): void {
      if (height === state.windowHeight) return;
      const ratio = height / state.windowHeight;
      motion.stop();
      const { initial, maximum, steady } = state.heights;
      change({
        windowHeight: height,
        heights: { initial: initial * ratio, maximum: maximum * ratio, steady: steady * ratio },
      });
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
