/*
 * Walks through the reasons for an empty list from the weakest to the strongest, and checks that
 * the newest one added wins over all those still set.
 */
import { type HomeEmptyContext, nativeInboxEmptyState } from './emptyState';

const fresh: HomeEmptyContext = {
  historyUnavailable: false,
  offline: false,
  firstNumberReady: true,
  searching: false,
  filter: 'All',
  hasLines: false,
};

it('gives the weightiest reason for an empty list', () => {
  // Each reason is added to all those before it.
  const reasons: [Partial<HomeEmptyContext>, string][] = [
    [{}, 'Your first number starts here +'],
    [{ account: { kind: 'family', role: 'admin' } }, 'This account has no numbers yet +'],
    [{ hasUnusedNumber: true }, 'Your number isn’t in use yet'],
    [{ account: { kind: 'family', role: 'member' } }, 'No numbers yet'],
    [{ hasLines: true }, 'No conversations yet'],
    [{ ownership: 'Mine' }, 'No conversations for you'],
    [{ filter: 'Unread' }, 'No unread conversations'],
    [{ searching: true }, 'No matching conversations'],
    [{ emptySearch: true }, 'Find a conversation'],
    [{ firstNumberReady: false }, 'Loading your calls and texts'],
    [{ offline: true }, 'You’re offline'],
    [{ historyUnavailable: true }, 'History unavailable'],
  ];
  // A copy, because Object.assign below changes it and keeps earlier reasons in place. In the
  // fourth case hasUnusedNumber is still true, yet the role of member decides.
  const context = { ...fresh };
  for (const [reason, expected] of reasons) {
    const { title, addNumber } = nativeInboxEmptyState(Object.assign(context, reason));
    // The plus sign marks states that offer to add a number.
    expect(addNumber ? `${title} +` : title).toBe(expected);
  }
});
