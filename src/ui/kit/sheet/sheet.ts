import type { TimerHandle, Timers } from '~/platform/interfaces';
import type { BottomSheetOptions, SheetContent } from './sheetOptions';
import {
  BS_FINAL_POSITION,
  BS_INTIAL_POSITION,
  type Drag,
  draggedHeight,
  fractionOrDefault,
  fractionToHeight,
  getReleaseAction,
  type SheetHeights,
  scaleFraction,
  shouldCaptureDrag,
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
  /** Draws the state; `onRendered` runs when it is on the screen. */
  render(state: SheetState, onRendered?: () => void): void;
  motion: SheetMotion;
  timers: Timers;
  /** How large texts are beside English ones of the usual size. */
  textSizeFactor(): number;
  listeners(): SheetListeners;
};

/** Moves the sheet's upper edge. A new movement ends the one before, whose `onEnd` is called first. */
export type SheetMotion = {
  transition(height: number, onEnd: (hasFinished: boolean) => void): void;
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
export function createSheet({ render, motion, timers, textSizeFactor, listeners }: SheetPorts, windowHeight: number) {
  let hiding: Hiding | undefined;
  let isContentScrolled = false;
  let overlayTimer: TimerHandle;
  /** As shares of the window's height, so that the sheet keeps them when the window changes. */
  let fractions: SheetHeights = { initial: BS_INTIAL_POSITION, maximum: BS_FINAL_POSITION, settled: 0 };
  let state: SheetState = {
    isShown: false,
    close: hideBottomSheet,
    isScrollEnabled: false,
    heights: fractionsToHeights(fractions, windowHeight),
    windowHeight,
  };

  function change(changes: Partial<SheetState>, onRendered?: () => void) {
    state = { ...state, ...changes };
    render(state, onRendered);
  }
  function updateFractions(changes: Partial<SheetHeights>, height = state.windowHeight) {
    fractions = { ...fractions, ...changes };
    change({ heights: fractionsToHeights(fractions, height), windowHeight: height });
  }

  function transitionTo(settled: number, onEnd?: (hasFinished: boolean) => void) {
    motion.transition(fractionToHeight(state.windowHeight, settled), (hasFinished) => {
      updateFractions({ settled });
      onEnd?.(hasFinished);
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
    updateFractions({
      initial: scaleFraction(fractionOrDefault(initialPosition, BS_INTIAL_POSITION), textSizeFactor()),
      maximum: scaleFraction(fractionOrDefault(finalPosition, BS_FINAL_POSITION), textSizeFactor()),
    });
    transitionTo(fractions.initial, enableScrollAtMaximum);
    timers.clear(overlayTimer);
    onOpen?.();
    if (overlayContentTimeout)
      overlayTimer = timers.set(() => change({ overlayTextContent: undefined }), overlayContentTimeout);
    listeners().onOpened?.(ingressType);
  }

  function toggleVisibility(): Promise<void> {
    if (fractions.settled !== 0) return hideBottomSheet();
    hiding?.finish();
    isContentScrolled = false;
    change({ isShown: true });
    return new Promise((resolve) => transitionTo(fractions.initial, () => resolve()));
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
    const maximum = scaleFraction(fraction, textSizeFactor());
    updateFractions({ maximum });
    return new Promise((resolve) =>
      transitionTo(maximum, (hasFinished) => {
        enableScrollAtMaximum(hasFinished);
        resolve();
      }),
    );
  }

  /** Nobody would think of dragging a sheet up that already stands as high as it goes. */
  function enableScrollAtMaximum(hasFinished: boolean) {
    if (hasFinished && fractions.settled >= fractions.maximum) change({ isScrollEnabled: true });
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
    shouldCaptureDrag: (drag: Drag) => !isFixed() && shouldCaptureDrag(state.heights, isContentScrolled, drag),
    drag(dy: number): void {
      if (isFixed()) return;
      motion.stop();
      motion.jump(draggedHeight(state.heights, dy));
    },
    release(dy: number): void {
      if (isFixed()) return;
      const next = getReleaseAction(state.heights, dy);
      if (next === 'hide') hide();
      else if (next === 'toInitial') transitionTo(fractions.initial, () => change({ isScrollEnabled: false }));
      else if (next === 'springBack') motion.spring(state.heights.settled);
      else
        transitionTo(fractions.maximum, (hasFinished) => {
          if (hasFinished) change({ isScrollEnabled: true });
        });
    },

    /** Keeps the sheet's share of a window that was turned or divided. */
    fitWindow(height: number): void {
      if (height === state.windowHeight) return;
      motion.stop();
      updateFractions({}, height);
      motion.jump(state.heights.settled);
    },

    /** The sheet goes away with its page. */
    dispose(): void {
      timers.clear(overlayTimer);
      hiding?.finish();
      state = { ...state, isShown: false };
    },
  };
}

const fractionsToHeights = ({ initial, maximum, settled }: SheetHeights, height: number): SheetHeights => ({
  initial: fractionToHeight(height, initial),
  maximum: fractionToHeight(height, maximum),
  settled: fractionToHeight(height, settled),
});
