import { AccessibilityInfo } from 'react-native';

/** How long to show a notice to this owner, who may have asked the system for more time. */
export const readingTime = async (ms: number): Promise<number> =>
  Math.max(ms, await AccessibilityInfo.getRecommendedTimeoutMillis(ms));
