import { useState } from 'react';
import { failureMessage } from '@/domain';
import { announce } from '@/platform/announce';
import { haptics } from '@/platform/haptics';
import type { ProjectedConversation } from '@/presentation';
import { useInboxActions, useSentReplies, useVizezActions } from '@/workspace';
import { toldElsewhere } from '../toldElsewhere';

export type ReplyTarget = Pick<ProjectedConversation, 'key' | 'number' | 'lineId' | 'name'>;

export type SendFailure = { message: string; elsewhere: string; claimed: boolean };

export type ReplySender = ReturnType<typeof useReplySender>;

/**
 * Sends one reply at a time in a conversation, whichever screen it was begun on. Its words leave the
 * draft at the press, so that the next can be written, and come back when they can't be sent.
 */
export function useReplySender(shownKey: string) {
  const { sendMessage } = useVizezActions();
  const { sendDraft, nameDraftRequest, finishSending } = useInboxActions();
  const sending = useSentReplies()[shownKey]?.state === 'sending';
  /** The conversation whose last reply was refused because another member had taken it. */
  const [claimedThread, setClaimedThread] = useState<string>();

  async function send(
    { key, number, lineId, name }: ReplyTarget,
    takeOver: boolean,
    onFailure?: (failure: SendFailure) => void,
  ): Promise<SendFailure | undefined> {
    const words = sendDraft(key);
    if (!words) return undefined;
    // The button that was pressed goes with the words, and a screen reader would say nothing.
    announce('Sending');
    const text = words.text.trim();
    const onRequestId = (requestId: string) => nameDraftRequest(key, requestId);
    try {
      await sendMessage(number, text, lineId, takeOver, words.id, undefined, onRequestId);
      finishSending(key, true);
      setClaimedThread(undefined);
      haptics.confirm();
      return undefined;
    } catch (error) {
      const claimed = error instanceof Object && 'code' in error && error.code === 'thread_claimed';
      setClaimedThread(claimed ? key : undefined);
      haptics.reject();
      const message = failureMessage(error, 'Message could not be sent.');
      const failure = { message, elsewhere: toldElsewhere(error, message, name), claimed };
      // Told before the words are back: they may turn out to have come, which takes the failure back.
      onFailure?.(failure);
      finishSending(key, false);
      return failure;
    }
  }

  return { sending, claimedThread, send };
}
