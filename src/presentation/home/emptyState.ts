/*
 * Chooses the icon, title and detail to show in place of an empty conversation list. The context
 * passes through a fixed series of tests and the first that holds decides, so their order ranks
 * the reasons: trouble with loading, then search, filter and ownership, and last the numbers the
 * account has. Fixed answers are shared objects made once, while an answer for a filter is made at
 * the call.
 */
import type { AssignmentFilter, WorkspaceSummary } from '@/domain';
import type { GlyphName } from '@/ui';
import type { HomeFilter } from '../search/conversationSearch';

export type HomeEmptyContext = {
  historyUnavailable: boolean;
  offline: boolean;
  /** The service has answered. */
  firstNumberReady: boolean;
  emptySearch?: boolean;
  searching: boolean;
  filter: HomeFilter;
  ownership?: AssignmentFilter;
  hasLines: boolean;
  /** A shared account has a number that is neither shared nor assigned, and so nobody's line. */
  hasUnusedNumber?: boolean;
  /**
   * Without an account the list is treated as a personal one.
   */
  account?: Pick<WorkspaceSummary, 'kind' | 'role'>;
};

export type InboxEmptyState = {
  glyph: GlyphName;
  title: string;
  detail: string;
  addNumber: boolean;
};

/**
 * Offering to add a number is off unless asked for.
 */
function state(glyph: GlyphName, title: string, detail: string, addNumber = false) {
  return { glyph, title, detail, addNumber };
}

/**
 * The keys Mine and Unassigned must match the ownership filter's values, because the chosen filter
 * is used directly to look up its state.
 */
export const inboxEmptyStates = {
  historyUnavailable: state(
    'error',
    'History unavailable',
    'Your saved calls and messages could not load. Try again when connected.',
  ),
  offline: state(
    'wifi_off',
    'You’re offline',
    'No conversations are saved for this view. Reconnect to refresh your history.',
  ),
  loading: state(
    'refresh',
    'Loading your calls and texts',
    'Your numbers and conversations are on their way.',
  ),
  emptySearch: state('search', 'Find a conversation', 'Search a name, number or message.'),
  noMatch: state(
    'search',
    'No matching conversations',
    'Try a name, number, message, summary, or transcript.',
  ),
  Mine: state(
    'account_circle',
    'No conversations for you',
    'Conversations you take, or that reach a number assigned to you, appear here.',
  ),
  Unassigned: state(
    'check_circle',
    'No unassigned conversations',
    'Every call and text that needs a reply has someone on it.',
  ),
  quiet: state('chat', 'No conversations yet', 'Calls and messages will appear here.'),
  memberWithoutNumbers: state(
    'call',
    'No numbers yet',
    'An owner or admin of this account adds its numbers.',
  ),
  accountWithoutNumbers: state(
    'sim_card',
    'This account has no numbers yet',
    'Add a number for this account’s calls and texts.',
    true,
  ),
  unusedNumber: state(
    'sim_card',
    'Your number isn’t in use yet',
    'Share it with everyone, or assign it to someone.',
  ),
  firstNumber: state(
    'sim_card',
    'Your first number starts here',
    'Add a number for work, everyday life, or travel. Keep them together on Home.',
    true,
  ),
};

/**
 * Keyed by the filter's own value. All has no title here, so the lookup has to stay behind the
 * test that rules it out.
 */
const filterTitles = {
  Unread: 'No unread conversations',
  'Needs follow-up': 'No follow-ups pending',
  Calls: 'No calls yet',
  Missed: 'No missed calls',
};

/** Why a list has no rows. */
export function nativeInboxEmptyState(context: HomeEmptyContext): InboxEmptyState {
  const { filter, ownership = 'All', account } = context;
  if (context.historyUnavailable) return inboxEmptyStates.historyUnavailable;
  if (context.offline) return inboxEmptyStates.offline;
  if (!context.firstNumberReady) return inboxEmptyStates.loading;
  // Must precede the test for searching: both flags can be set at once, and the prompt to search
  // would otherwise give way to 'No matching conversations'.
  if (context.emptySearch) return inboxEmptyStates.emptySearch;
  if (context.searching) return inboxEmptyStates.noMatch;
  if (filter !== 'All') {
    return state('check_circle', filterTitles[filter], 'Choose All to see your complete history.');
  }
  if (ownership !== 'All') return inboxEmptyStates[ownership];
  // From here on no filter narrows the list. Having a line means there is simply nothing yet; the
  // remaining answers concern missing numbers.
  if (context.hasLines) return inboxEmptyStates.quiet;
  if (!account || account.kind === 'personal') return inboxEmptyStates.firstNumber;
  // Comes before the unused number, so a member is told who adds numbers even when one lies
  // unused.
  if (account.role === 'member') return inboxEmptyStates.memberWithoutNumbers;
  return context.hasUnusedNumber
    ? inboxEmptyStates.unusedNumber
    : inboxEmptyStates.accountWithoutNumbers;
}
