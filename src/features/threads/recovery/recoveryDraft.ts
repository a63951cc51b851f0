// No screen recovers a text in this way.

import { conversationKey } from '@/domain';
import { MessageDefinitelyFailed, MessageFinalUncertain, useInboxActions } from '@/workspace';
import {
  originalMessageText,
  outgoingMessage,
  type RecoveryAction,
  type RecoveryInputs,
} from './recoverMessage';

type Inbox = ReturnType<typeof useInboxActions>;

type Recover = (messageId: string, action: RecoveryAction) => Promise<boolean>;

type Readers = Pick<RecoveryInputs, 'messages' | 'failedOriginal'> & {
  pendingMessageFor(recipient: string): { requestId: string } | undefined;
};

/** A draft as it was when a recovery began. */
type HeldDraft = { key: string; revision: number };

export function recoveryDraftKey(conversation: string, messageId: string): string {
  return JSON.stringify(['message-recovery', conversation, messageId]);
}

/** An unedited draft follows the newest attempt, so that a recovery of that one finds it. */
export function rebindFailedDraft(
  error: unknown,
  { key, revision }: HeldDraft,
  messageId: string,
  inbox: Inbox,
): void {
  if (!(error instanceof MessageDefinitelyFailed || error instanceof MessageFinalUncertain)) return;
  if (inbox.draftRevision(key) === revision && inbox.isMessageDraftBound(key, messageId)) {
    inbox.bindMessageDraft(key, error.requestId);
  }
}

/** Makes the drafts that hold a failed text follow its recovery. */
export function useRecoveryDraft(
  recover: Recover | undefined,
  readers: Readers,
): Recover | undefined {
  const inbox = useInboxActions();
  if (!recover) return undefined;
  const hold = (key: string) => ({ key, revision: inbox.draftRevision(key) });

  return async (messageId, action) => {
    const message = outgoingMessage(readers.messages, messageId);
    if (!message) return recover(messageId, action);
    const key = conversationKey(message.lineId, message.to);
    const text = originalMessageText(message, readers.failedOriginal(messageId));
    const holdsText =
      inbox.isMessageDraftBound(key, messageId) && inbox.currentDrafts()[key]?.trim() === text;
    const matching = holdsText ? [hold(key)] : [];
    const drafts = [...matching, hold(recoveryDraftKey(key, messageId))];

    // The recovery registers its new attempt as it starts.
    const recovering = recover(messageId, action);
    const pending = action === 'check' ? undefined : readers.pendingMessageFor(message.to);
    if (pending)
      inbox.setLastSubmittedMessage({ conversationKey: key, requestId: pending.requestId });

    const done = await recovering.catch((error: unknown) => {
      for (const draft of matching) rebindFailedDraft(error, draft, messageId, inbox);
      throw error;
    });
    if (done) for (const draft of drafts) inbox.clearDraftIfUnchanged(draft.key, draft.revision);
    return done;
  };
}
