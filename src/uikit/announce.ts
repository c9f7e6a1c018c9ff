import { AccessibilityInfo, Platform } from 'react-native';

/** Screen readers read out what appears with the role "alert" by themselves, except on iOS. */
export function announce(text: string): void {
  if (Platform.OS === 'ios' && text) AccessibilityInfo.announceForAccessibility(text);
}
