import { useRef, useState } from 'react';
import { failureMessage } from '@/domain';
import { haptics } from '@/platform/haptics';
import type { ProjectedConversation } from '@/presentation';
import { useInboxActions, useVizezActions } from '@/workspace';
import { toldElsewhere } from '../toldElsewhere';

export type ReplyTarget = Pick<ProjectedConversation, 'key' | 'number' | 'lineId'>;

export type SendFailure = { message: string; elsewhere: string; claimed: boolean };

export type ReplySender = ReturnType<typeof useReplySender>;

/** Sends one reply at a time, and empties its draft once the text is out. */
export function useReplySender() {
  const { sendMessage } = useVizezActions();
  const { draftId, draftRevision, clearDraftIfUnchanged } = useInboxActions();
  const [sending, setSending] = useState(false);
  /** The conversation whose last reply was refused because another member had taken it. */
  const [claimedThread, setClaimedThread] = useState<string>();
  // Two presses can come before the next drawing.
  const underWay = useRef(false);

  async function send(
    { key, number, lineId }: ReplyTarget,
    text: string,
    takeOver: boolean,
  ): Promise<SendFailure | undefined> {
    if (underWay.current) return undefined;
    underWay.current = true;
    const revision = draftRevision(key);
    const id = draftId(key);
    setSending(true);
    try {
      await sendMessage(number, text.trim(), lineId, takeOver, id);
      setClaimedThread(undefined);
      clearDraftIfUnchanged(key, revision);
      haptics.confirm();
      return undefined;
    } catch (error) {
      const claimed = error instanceof Object && 'code' in error && error.code === 'thread_claimed';
      setClaimedThread(claimed ? key : undefined);
      haptics.reject();
      const message = failureMessage(error, 'Message could not be sent.');
      return { message, elsewhere: toldElsewhere(error, message), claimed };
    } finally {
      underWay.current = false;
      setSending(false);
    }
  }

  return { sending, claimedThread, send };
}
