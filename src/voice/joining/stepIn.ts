import { askedAgainWhenLost } from '@/api';
import type { PendingCommands } from '@/data';
import { requireNoOtherCall } from '../device/voiceLeg';

type StepIn = {
  pending: Pick<PendingCommands, 'begin' | 'find'>;
  /** The scope of the pending command. */
  accountId: string;
  callId: string;
  post(body: { callId: string; requestId: string }): Promise<unknown>;
};

/** Has the owner's devices ring for a call that the assistant is on. Gives the service's answer. */
export async function requestStepIn(stepIn: StepIn): Promise<unknown> {
  const { pending, accountId, callId } = stepIn;
  await requireNoOtherCall(callId);
  const identity = { accountId, kind: 'takeover', fingerprint: callId } as const;
  const isRepeat = pending.find(identity) !== undefined;
  const { requestId, complete } = pending.begin(identity);
  const answer = await askedAgainWhenLost(() => stepIn.post({ callId, requestId }));
  complete();
  const { participation } = Object(answer) as { participation?: unknown };
  // A repeat is answered with the first request. When that was declined or missed, nothing rings.
  return isRepeat && participation === 'assistant_active' ? requestStepIn(stepIn) : answer;
}
