import type { ReactElement } from 'react';

/** The caption of the button above the sheet. */
export const DismissButtonText = { DONE: 'DONE', CANCEL: 'CANCEL', DISMISS: 'DISMISS', CLOSE: 'CLOSE' } as const;
export type DismissButtonText = keyof typeof DismissButtonText;

/**
 * Positions are fractions of the window's height. The sheet opens at `initialPosition` and can be dragged up to
 * `finalPosition`.
 */
export type BottomSheetOptions = {
  initialPosition?: number;
  finalPosition?: number;
  onOpen?: () => void;
  onClose?: () => void;
  dismissButtonText?: DismissButtonText;
  /** Disables dragging altogether, not only closing. */
  disablePanToClose?: boolean;
  /** Shown at the top of the screen while the sheet leaves space for it. */
  overlayTextContent?: string;
  /** Hides that text after this time, in milliseconds. */
  overlayContentTimeout?: number;
  /** The opener's name in the opening event. */
  ingressType?: string;
  /** Whether a tap opened the sheet. Has no effect. */
  tapToBringUpBottomSheet?: boolean;
};

/** Props that the sheet passes to its content. */
export type SheetContentProps = {
  isScrollEnabled: boolean;
  /** Call it when the content scrolls. While `isScrolled`, dragging down scrolls the content, not the sheet. */
  enableBottomSheetSwipe: (isScrolled: boolean) => void;
  /** Resolves once this content is closed: at once if the customer has already closed it. */
  close: () => Promise<void>;
};

export type SheetContent = ReactElement<Partial<SheetContentProps>>;
