import { AccessibilityInfo, type HostInstance } from 'react-native';

/** Takes the screen reader to a view. */
export function moveReaderFocus(view: HostInstance): void {
  AccessibilityInfo.sendAccessibilityEvent(view, 'focus');
}
