import { AccessibilityInfo } from 'react-native';

/** Has the screen reader say it, where one runs. */
export function announce(text: string): void {
  AccessibilityInfo.announceForAccessibility(text);
}
