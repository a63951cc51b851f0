import { forgetSharedGroupReads } from '@/data';
import { clearContactNumberCache } from '@/domain';
import {
  forgetSavedNames,
  forgetFormattedNumbers,
  forgetHomeSearch,
  forgetSearchTexts,
} from '@/presentation';
import { forgetAvatarIdentities } from '@/ui';
import { forgetInboxProjections } from '../inbox/peopleSelectors';

/** Names and numbers that were worked out once and remembered leave with their account. */
export function forgetAccountReads(): void {
  clearContactNumberCache();
  forgetSavedNames();
  forgetSearchTexts();
  forgetFormattedNumbers();
  forgetHomeSearch();
  forgetAvatarIdentities();
  forgetSharedGroupReads();
  forgetInboxProjections();
}
