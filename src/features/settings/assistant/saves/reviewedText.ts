import { SettingReviewRequired } from '@/domain';

export const changedElsewhereMessage =
  'This setting changed on another device. Check the new value and try again.';

/** A text that the owner hasn't seen is never written over. */
export function requireSeen(stored: string, shown: string): void {
  if (stored !== shown) throw new SettingReviewRequired(changedElsewhereMessage);
}
