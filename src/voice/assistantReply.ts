import type { PendingCommands } from '@/data';
import { ignoreFailure } from './settlement';

export type AssistantReply = {
  pending: Pick<PendingCommands, 'begin'>;
  /** The scope of the pending command. */
  accountId: string;
  callId: string;
  text: string;
  post(body: { callId: string; text: string; requestId: string }): Promise<unknown>;
  refresh(): Promise<unknown>;
};

/** Gives the assistant words to say. Words that may have been said keep their id, and are not said twice. */
export async function deliverAssistantReply(reply: AssistantReply): Promise<void> {
  const { accountId, callId, text } = reply;
  const fingerprint = JSON.stringify([callId, text]);
  const command = reply.pending.begin({ accountId, kind: 'assistant-reply', fingerprint });
  const answer = await reply.post({ callId, text, requestId: command.requestId });
  const { status } = Object(answer) as { status?: unknown };
  if (status === 'uncertain') {
    throw new Error(
      'Delivery is unconfirmed. This message will not be sent again. Check the live transcript; you can send a different message.',
    );
  }
  command.complete();
  if (status === 'failed') throw new Error('Your assistant could not accept this message.');
  await reply.refresh().catch(ignoreFailure);
}
