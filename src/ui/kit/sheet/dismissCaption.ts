import { getLocalizedConstants, type LocalizedConstants } from '~/resources/constants';
import type { DismissButtonText } from './sheetOptions';

type DismissCaption = { caption: string; accessibilityLabel: string };

const dismissBtnTextAttributes: Record<DismissButtonText, (texts: LocalizedConstants) => DismissCaption> = {
  DONE: (texts) => ({
    caption: texts.DONE,
    accessibilityLabel: texts.BOTTOM_SHEET_ACCESSIBLE_DONE_TEXT,
  }),
  CANCEL: (texts) => ({
    caption: texts.CANCEL,
    accessibilityLabel: texts.BOTTOM_SHEET_ACCESSIBLE_CANCEL_TEXT,
  }),
  DISMISS: (texts) => ({
    caption: texts.FTUX_BOTTOMSHEET_DISMISS_BUTTON,
    accessibilityLabel: 'Dismiss, double tap to dismiss',
  }),
  CLOSE: (texts) => ({
    caption: texts.CLOSE,
    accessibilityLabel: texts.BOTTOM_SHEET_ACCESSIBLE_CLOSE_TEXT,
  }),
};

export const dismissCaption = (choice: DismissButtonText = 'DONE'): DismissCaption =>
  dismissBtnTextAttributes[choice](getLocalizedConstants());
