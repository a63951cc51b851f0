import { answerLost, failureStatus } from '@/api';
import { failureMessage } from '@/domain';
import { announce } from '@/platform/announce';
import type { ProjectedConversation } from '@/presentation';
import {
  MessageLeftUncertain,
  MessageDefinitelyFailed,
  useInboxActions,
  useInboxOpen,
  useVizezActions,
  type SentText,
} from '@/workspace';
import { toldElsewhere } from './toldElsewhere';

export type SendFailure = {
  error: unknown;
  message: string;
  /** The same for an owner who has left the text: there, a broken connection says too little. */
  elsewhere: string;
  /** Another member had taken the conversation. */
  claimed: boolean;
  outcome: 'refused' | 'unsent';
};

type Target = Pick<ProjectedConversation, 'number' | 'lineId' | 'name'>;

/** Sends a text under its id, and gives the failure once it is certain that it didn't come. */
export function useSentTextDelivery() {
  const { sendMessage } = useVizezActions();
  const { checkSent } = useInboxActions();
  const isOpen = useInboxOpen();

  return async function deliver(
    { id, text }: Pick<SentText, 'id' | 'text'>,
    { number, lineId, name }: Target,
    { takeOver, onLost }: { takeOver?: boolean; onLost?(): void } = {},
  ): Promise<SendFailure | undefined> {
    // The button that was pressed goes with the words, and a screen reader would say nothing.
    announce('Sending');
    try {
      await sendMessage(number, text, lineId, takeOver, {
        requestId: id,
        onLost() {
          checkSent(id);
          announce('Delivery not confirmed');
          onLost?.();
        },
      });
      return undefined;
    } catch (error) {
      // It stands in its conversation, which tells what becomes of it.
      if (error instanceof MessageLeftUncertain) return undefined;
      // The next view tells it, and has the words.
      if (!isOpen()) return undefined;
      return failureOf(error, name);
    }
  };
}

function failureOf(error: unknown, name: string): SendFailure {
  const message = failureMessage(error, 'Message could not be sent.');
  const hasAnswered = failureStatus(error) !== undefined && !answerLost(error);
  return {
    error,
    message,
    elsewhere: toldElsewhere(error, message, name),
    claimed: Object(error).code === 'thread_claimed',
    outcome: hasAnswered || error instanceof MessageDefinitelyFailed ? 'refused' : 'unsent',
  };
}
