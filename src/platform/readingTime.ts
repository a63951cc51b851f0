import { AccessibilityInfo } from 'react-native';

/** How long to show a notice to this owner, who may have asked the system for more time. */
export const readingTime = (ms: number): Promise<number> =>
  AccessibilityInfo.getRecommendedTimeoutMillis(ms);
