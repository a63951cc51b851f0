/*
 * Builds a shared account's conversation actions from the general ones by giving them a road that
 * reads and posts within the selected account. The three message actions run on a second road,
 * with a lighter refresh and an empty assertCurrent, and replace those of the first.
 */
import { authorizeCallerContactSave } from '../../conversations/contactSaving';
import {
  conversationActions,
  type ConversationActions,
} from '../../conversations/conversationActions';
import type { ConversationRoad } from '../../conversations/conversationRoad';
import { messageActions } from '../../conversations/messageActions';
import type { SharedPhoneContext } from '../sharedPhoneContext';
import { readSharedWorkspace } from '../source/sharedReads';
import { commandRoad } from './commandRoad';

export function sharedConversations(context: SharedPhoneContext): ConversationActions {
  const { source, groups, pending, data } = context;
  const { assertSelected } = source;
  const { send, refresh, canonical } = commandRoad(context);

  function post(path: string, body: object, guard?: () => void) {
    if (path === '/v1/messages') {
      // A takeOver in the body wins over this default.
      const sent = send(path, { takeOver: false, ...body }, undefined, guard);
      // Somebody else was first, and the owner is now asked to look at their answer.
      sent.catch((failure) => {
        if (Object(failure).code === 'thread_claimed') void source.loadAfterCommand();
      });
      // The original promise goes back, so the caller still gets the failure that the catch above
      // looked at.
      return sent;
    }
    if (path !== '/v1/contacts') return send(path, body);
    // Given as the guard, the contact check is made together with the account check, both before
    // the request is made and within it.
    return send(path, body, undefined, () => authorizeCallerContactSave(assertSelected));
  }

  const road: ConversationRoad = {
    accountId: groups.contextKey,
    pending,
    messages: data.messages,
    latest: source.latest,
    readAnew: () => readSharedWorkspace(groups.selected.id),
    selectedLineId: source.selectedLine,
    recipientOf: canonical,
    requireConnection: assertSelected,
    assertCurrent: assertSelected,
    post,
    refresh,
  };
  const actions = conversationActions(road, new Set());
  // A text that the service took is sent, whichever account is shown by the time it says so.
  const texts = messageActions({
    ...road,
    refresh: source.loadAfterCommand,
    // A post without a guard of its own still falls back to assertSelected in send().
    assertCurrent: () => {},
  });

  return {
    ...actions,
    sendMessage: texts.sendMessage,
    retryMessage: texts.retryMessage,
    findMessage: texts.findMessage,
    async markCallReviewed(callId) {
      await actions.markCallReviewed(callId);
      // No stream tells of it here.
      await refresh();
    },
  };
}
