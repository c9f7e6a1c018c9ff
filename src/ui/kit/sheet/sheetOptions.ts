import type { ReactElement } from 'react';

/** Which caption stands above the sheet. */
export const DismissButtonText = { DONE: 'DONE', CANCEL: 'CANCEL', DISMISS: 'DISMISS', CLOSE: 'CLOSE' } as const;
export type DismissButtonText = keyof typeof DismissButtonText;

/** Heights are fractions of the window's. */
export type BottomSheetOptions = {
  initialPosition?: number;
  finalPosition?: number;
  onOpen?: () => void;
  onClose?: () => void;
  dismissButtonText?: DismissButtonText;
  /** Drags neither move nor close the sheet. */
  disablePanToClose?: boolean;
  /** Stands at the top of the screen while the sheet leaves room for it. */
  overlayTextContent?: string;
  /** Milliseconds until that text goes. */
  overlayContentTimeout?: number;
  /** Names the opener in the opening event. */
  ingressType?: string;
  tapToBringUpBottomSheet?: boolean;
};

/** What the sheet hands to its content. */
export type SheetContentProps = {
  isScrollEnabled: boolean;
  /** To be told whether the content is scrolled away from its top: a drag downwards then scrolls it. */
  enableBottomSheetSwipe: (isScrolled: boolean) => void;
  /** Completes when this content no longer shows: also at once, when the customer was faster. */
  close: () => Promise<void>;
};

export type SheetContent = ReactElement<Partial<SheetContentProps>>;
