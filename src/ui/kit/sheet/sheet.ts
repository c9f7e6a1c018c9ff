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

/** What `BottomSheet` renders. The content is kept after the sheet has closed, so that a toggle can show it again. */
export type SheetState = Pick<
  BottomSheetOptions,
  'onClose' | 'dismissButtonText' | 'disablePanToClose' | 'overlayTextContent'
> & {
  isShown: boolean;
  content?: SheetContent;
  /** Closes the sheet, unless it already shows other content. */
  close: () => Promise<void>;
  /** `true` while the sheet is at its maximum height. Below that, drags move the sheet instead. */
  isScrollEnabled: boolean;
  /** `true` while the sheet opens or closes: its controls move, and a tap could hit the wrong one. */
  areTouchesIgnored: boolean;
  heights: SheetHeights;
  windowHeight: number;
};

type SheetPorts = {
  /** `onRendered` is called once the state is on the screen. */
  render(state: SheetState, onRendered?: () => void): void;
  motion: SheetMotion;
  timers: Timers;
  /** The size of the customer's text relative to English text of the default size. */
  textSizeFactor(): number;
  /** Called just before the sheet is resized, which moves its controls. */
  beforeResize(): void;
  listeners(): SheetListeners;
};

/** Animates the sheet's height. A new animation ends a running one, and calls that one's `onEnd` first. */
export type SheetMotion = {
  transition(height: number, onEnd: (hasFinished: boolean) => void): void;
  spring(height: number): void;
  jump(height: number): void;
  stop(): void;
};

export type SheetListeners = {
  /** Called when the sheet begins to close. */
  onHideBottomsheet?: () => void;
  onOpened?: (ingressType?: string) => void;
  onClosed?: () => void;
};

type Hiding = { done: Promise<void>; finish(): void };

export type Sheet = ReturnType<typeof createSheet>;

/** Controls opening, dragging, resizing and closing the sheet. Each may interrupt another that is still animating. */
export function createSheet(ports: SheetPorts, windowHeight: number) {
  const { render, motion, timers, textSizeFactor, beforeResize, listeners } = ports;
  let hiding: Hiding | undefined;
  let isContentScrolled = false;
  let overlayTimer: TimerHandle;
  /** Fractions of the window's height, so that the sheet keeps its proportions when the window changes. */
  let fractions: SheetHeights = { initial: BS_INTIAL_POSITION, maximum: BS_FINAL_POSITION, settled: 0 };
  let state: SheetState = {
    isShown: false,
    close: hideBottomSheet,
    isScrollEnabled: false,
    areTouchesIgnored: false,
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
      // If closing has interrupted this transition, the sheet still moves.
      change({ areTouchesIgnored: Boolean(hiding) });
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
    const shown = { content, close, overlayTextContent, onClose, dismissButtonText, disablePanToClose };
    change({ ...shown, isShown: true, areTouchesIgnored: true }, () => {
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
    change({ isShown: true, areTouchesIgnored: true });
    return new Promise((resolve) => transitionTo(fractions.initial, () => resolve()));
  }

  /** If the sheet is already closing, returns the same promise. */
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
      // Also called if the sheet is opened again while it closes: only the old content has closed then.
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
    change({ areTouchesIgnored: true });
    transitionTo(0, () => {
      if (hiding === own) change({ isShown: false, isScrollEnabled: false }, own.finish);
    });
    return own;
  }

  function resizeBottomSheet(fraction: number): Promise<void> {
    // Ignore late calls: the keyboard often closes together with the sheet, and its listeners resize the sheet.
    if (!state.isShown || hiding) return Promise.resolve();
    const maximum = scaleFraction(fraction, textSizeFactor());
    beforeResize();
    updateFractions({ maximum });
    return new Promise((resolve) =>
      transitionTo(maximum, (hasFinished) => {
        enableScrollAtMaximum(hasFinished);
        resolve();
      }),
    );
  }

  /** Lets the content scroll if the sheet can't be dragged up any further. */
  function enableScrollAtMaximum(hasFinished: boolean) {
    if (hasFinished && isAtMaximum()) change({ isScrollEnabled: true });
  }

  const isAtMaximum = () => state.heights.settled >= state.heights.maximum;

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
      else transitionTo(fractions.maximum, enableScrollAtMaximum);
    },

    /** Keeps the sheet's fraction of the window after rotation or split screen. */
    fitWindow(height: number): void {
      if (height === state.windowHeight) return;
      motion.stop();
      updateFractions({}, height);
      motion.jump(state.heights.settled);
      change({ isScrollEnabled: isAtMaximum() });
    },

    /** Call it when the page unmounts. Settles a pending close. */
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
