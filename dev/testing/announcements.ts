import { AccessibilityInfo } from 'react-native';
import { onTestFinished } from 'vitest';

/** Returns the messages that a phone would read out during the rest of the test. */
export function recordAnnouncements(): readonly string[] {
  const messages: string[] = [];
  // Only phones have this function.
  AccessibilityInfo.announceForAccessibilityWithOptions = (message) => void messages.push(message);
  onTestFinished(() => void Reflect.deleteProperty(AccessibilityInfo, 'announceForAccessibilityWithOptions'));
  return messages;
}
