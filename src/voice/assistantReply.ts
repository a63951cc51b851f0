import { askedAgainWhenLost } from '@/api';
import type { PendingCommand, PendingCommands } from '@/data';
import type { SyncedCall } from '@/domain';
import { ignoreFailure } from './settlement';

export type AssistantReply = {
  pending: Pick<PendingCommands, 'begin'>;
  /** The scope of the pending command. */
  accountId: string;
  callId: string;
  /** The call's record, as far as it is known. */
  call: Pick<SyncedCall, 'transcriptSegments'> | undefined;
  text: string;
  post(body: { callId: string; text: string; requestId: string }): Promise<unknown>;
  refresh(): Promise<unknown>;
};

/** Gives the assistant words to say. Words that may have been said keep their id, and are not said twice. */
export async function deliverAssistantReply(reply: AssistantReply): Promise<void> {
  const { callId, text } = reply;
  const command = beginReply(reply);
  const body = { callId, text, requestId: command.requestId };
  const answer = await askedAgainWhenLost(() => reply.post(body));
  const { status } = Object(answer) as { status?: unknown };
  if (status === 'uncertain') {
    throw new Error(
      'Delivery is unconfirmed. This message will not be sent again. Check the live transcript; you can send a different message.',
    );
  }
  command.complete();
  if (status === 'failed') throw new Error('Your assistant could not accept this message.');
  void reply.refresh().catch(ignoreFailure);
}

/** How many turns the transcript had when a reply was first sent. */
const turnsBefore = new WeakMap<PendingCommand, number>();

/**
 * No record tells whether a reply was said. But once the assistant has spoken since, and the other
 * side after it, the same words answer something new.
 */
function beginReply(reply: AssistantReply): PendingCommand {
  const { pending, accountId, callId, call, text } = reply;
  const fingerprint = JSON.stringify([callId, text]);
  const command = pending.begin({ accountId, kind: 'assistant-reply', fingerprint });
  const turns = call?.transcriptSegments ?? [];
  const before = turnsBefore.get(command) ?? turns.length;
  turnsBefore.set(command, before);

  const speakers = turns.slice(before).map(({ speaker }) => speaker);
  const spoke = speakers.indexOf('assistant');
  if (spoke < 0 || !speakers.includes('remote', spoke)) return command;
  command.complete();
  return beginReply(reply);
}
