import { isTerminalCallStatus, type LiveCallRecord } from '@/domain/calls/callRecord';
import type { LivePhoneProviders } from '@/domain/calls/outgoing/livePhonePorts';
import type { Account } from './account';
import { phoneOf } from './phone';
import type { Sandbox } from './sandbox';
import { sendText, smsRoute } from './textCarrier';

/** What happens to a call that the assistant places, and how long after the carrier took it. */
const callRoad: readonly { afterMs: number; change: Partial<LiveCallRecord> }[] = [
  { afterMs: 1_000, change: { status: 'ringing', assistantStatus: 'joining' } },
  {
    afterMs: 4_000,
    change: { status: 'in-progress', assistantStatus: 'active', assistantJoined: true },
  },
];

/** The stand-in for the carrier: everyone answers. */
export function carrierFor(sandbox: Sandbox, account: Account): LivePhoneProviders {
  return {
    lines: async () => [...phoneOf(account).lines.values()],
    delegate: async ({ id }) => {
      for (const { afterMs, change } of callRoad) {
        setTimeout(() => changeLiveCall(account, id, change), afterMs).unref();
      }
      return { sid: `sandbox-${id}`, status: 'queued' };
    },
    send: (message) => sendText(sandbox, account, message),
    smsRoute: (number) => smsRoute(sandbox, number),
  };
}

function changeLiveCall(account: Account, id: string, change: Partial<LiveCallRecord>): void {
  const { calls } = phoneOf(account);
  const call = calls.get(id);
  if (!call || isTerminalCallStatus(call.status)) return;
  const answered = change.status === 'in-progress' && { answeredAt: Date.now() };
  calls.set(id, { ...call, ...change, ...answered });
}
