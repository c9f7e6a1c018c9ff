import { AccessibilityInfo } from 'react-native';

/**
 * Reads out a message that appears with the role "alert" or "status". Browsers do so themselves, phones only on request.
 * VoiceOver interrupts a message to read the next control if the tapped one, or its sheet, disappears. A high priority
 * prevents that. Don't use it for messages that may follow each other quickly, or that interrupt the customer.
 */
export function announce(text: string, priority: 'default' | 'high' = 'default'): void {
  // Browsers lack this function. Android and versions before iOS 17 ignore the priority.
  if (text) AccessibilityInfo.announceForAccessibilityWithOptions?.(text, { priority });
}
