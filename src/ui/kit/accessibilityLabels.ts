import { getLocalizedConstants } from '~/resources/constants';

/** Accessibility labels of the first-use pages, which exist in English only. */
export const Ftux_Accessibility = {
  Close: 'Close',
  Button: 'Button',
  DoubleTapToActivate: 'Double tap to activate',
  NSL: 'Norra Shopping List',
  Image: 'Image',
  SaveTimeShopQuicklyHeader: 'Save time, shop quickly',
  Heading: 'Heading',
  StartList: 'Start your list',
  FTUX_SCREEN_TFDO: 'Try saying: Norra, add milk to my shopping list',
} as const;

export const rowAccessibilityLabel = (index: number, rowCount: number, text: string): string =>
  `List Group. ${index + 1} of ${rowCount}. ${text}`;

export function buildAccessibilityLabel(parts: readonly string[], separator = ' ', role = '', hint = ''): string {
  const tail = hint ? `${role} - ${hint}` : role;
  const body = parts.join(separator);
  return tail ? `${body} - ${tail}` : body;
}

/** The usual label of a button, such as "Share - Button - Double tap to activate". */
export function buttonLabel(name: string): string {
  const { ACCESSIBILITY_BUTTON, ACCESSIBILITY_DOUBLE_TAP_ACTIVATE } = getLocalizedConstants();
  return buildAccessibilityLabel([name], ' ', ACCESSIBILITY_BUTTON, ACCESSIBILITY_DOUBLE_TAP_ACTIVATE);
}
