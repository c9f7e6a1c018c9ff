import { AccessibilityInfo } from 'react-native';

/** For what appears with the role "alert": browsers read it out by themselves, phones only when told to. */
export function announce(text: string): void {
  if (text) AccessibilityInfo.announceForAccessibility(text);
}
