import { useState } from 'react';
import { haptics } from '@/platform/haptics';
import type { ProjectedConversation } from '@/presentation';
import { useInboxActions, useTextUnderWay } from '@/workspace';
import { useSentTextDelivery, type SendFailure } from '../useSentTextDelivery';

export type ReplyTarget = Pick<ProjectedConversation, 'key' | 'number' | 'lineId' | 'name'>;

export type ReplySender = ReturnType<typeof useReplySender>;

/**
 * Sends one reply at a time in a conversation, whichever screen it was begun on. Its words leave the
 * draft at the press, so that the next can be written, and come back when they can't be sent.
 */
export function useReplySender(shownKey: string) {
  const { sendDraft, finishSending } = useInboxActions();
  const deliver = useSentTextDelivery();
  const underWay = useTextUnderWay(shownKey);
  /** The conversation whose last reply was refused because another member had taken it. */
  const [claimedThread, setClaimedThread] = useState<string>();

  async function send(
    { key, number, lineId, name }: ReplyTarget,
    takeOver: boolean,
    onFailure?: (failure: SendFailure) => void,
  ): Promise<SendFailure | undefined> {
    const sent = sendDraft(key);
    if (!sent) return undefined;
    const failure = await deliver(
      { ...sent, text: sent.text.trim() },
      { number, lineId, name },
      { takeOver },
    );
    setClaimedThread(failure?.claimed ? key : undefined);
    if (failure) haptics.reject();
    else haptics.confirm();
    finishSending(sent.id, failure?.outcome ?? 'sent');
    if (failure) onFailure?.(failure);
    return failure;
  }

  return { underWay, claimedThread, send };
}
