/*
 * Gives the conversations what they need from one personal account: its messages, its feed, and
 * requests bound to that account. The account is fixed when the road is built, while the current
 * id is read from a ref at each check, so a road kept past an account switch refuses to act.
 */
import { request } from '@/api';
import { canonicalDestination } from '@/voice';
import type { VizezSession } from '../session/useVizezSession';
import type { WorkspaceFeed } from '../session/workspaceFeed';
import type { WorkspaceSyncState } from '../sync/workspaceSyncState';
import type { ConversationRoad } from './conversationRoad';

export function personalConversationRoad(
  { account, currentAccountId, pending }: VizezSession,
  { data, selectedLineId, requireConnection }: WorkspaceSyncState,
  { latest, readAfterCommand, readAnew }: WorkspaceFeed,
): ConversationRoad {
  function assertCurrent() {
    if (currentAccountId.current === account.id) return;
    throw new Error('Your account changed. Check message activity before retrying.');
  }
  return {
    accountId: account.id,
    pending,
    messages: data.messages,
    latest,
    readAnew,
    selectedLineId,
    requireConnection,
    assertCurrent,
    refresh: readAfterCommand,
    // A guard given by the caller replaces the account check; it is not added to it.
    post: (path, body, guard = assertCurrent) => request(path, body, undefined, guard),
    recipientOf(to, lineId) {
      // The line comes first because its country is needed to make the destination canonical.
      const line = data.lines.find(({ id }) => id === lineId);
      if (!line) throw new Error('Choose an active messaging line assigned to you.');
      return canonicalDestination(to, line.country);
    },
  };
}
