import { forgetSharedGroupReads } from '@/data';
import {
  forgetContactNumbers,
  forgetSavedNames,
  forgetFormattedNumbers,
  forgetHomeSearch,
  forgetSearchTexts,
} from '@/presentation';
import { forgetAvatarIdentities } from '@/ui';
import { forgetResolvedNumbers } from '../directory';
import { forgetInboxProjections } from '../inbox/peopleSelectors';

/** Names and numbers that were worked out once and remembered leave with their account. */
export function forgetAccountReads(): void {
  forgetContactNumbers();
  forgetSavedNames();
  forgetResolvedNumbers();
  forgetSearchTexts();
  forgetFormattedNumbers();
  forgetHomeSearch();
  forgetAvatarIdentities();
  forgetSharedGroupReads();
  forgetInboxProjections();
}
