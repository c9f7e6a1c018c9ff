import { AccessibilityInfo } from 'react-native';

/** Reads out a message that appears with the role "alert". Browsers do so themselves, phones only on request. */
export function announce(text: string): void {
  if (text) AccessibilityInfo.announceForAccessibility(text);
}
