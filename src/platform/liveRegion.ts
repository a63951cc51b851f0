import type { AccessibilityProps, Role } from 'react-native';

type Spoken = { role?: Role; 'aria-live'?: AccessibilityProps['aria-live'] };

/**
 * What makes a screen reader tell of changes. Of the phone's views only `View` passes `aria-live`
 * on, and none knows that an alert's and a status's role imply it.
 */
export function liveRegion({ role, 'aria-live': live }: Spoken): AccessibilityProps {
  const implied = role === 'alert' ? 'assertive' : role === 'status' ? 'polite' : undefined;
  const region = live ?? implied;
  return region ? { accessibilityLiveRegion: region === 'off' ? 'none' : region } : nothing;
}

const nothing = {};
