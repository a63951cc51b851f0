import { defaultCallHardLimitSeconds } from '@/domain/calls/callLimits';
import type { LiveCallRecord } from '@/domain/calls/callRecord';
import { makeLiveVizez } from '@/domain/calls/outgoing/livePhone';
import type { CallRoomPort, LivePhoneStore } from '@/domain/calls/outgoing/livePhonePorts';
import { conversationKey } from '@/domain/messaging/conversationKey';
import type { MessageRecord } from '@/domain/messaging/messageRecord';
import { type Account, perAccount } from './account';
import { carrierFor } from './carrier';
import { settingsOf } from './endpoints/settings';
import { withLedger } from './limits';
import { phoneOf } from './phone';
import type { Service } from './endpoint';
import { smsConsentsOf } from './textCarrier';

/** What each request id was first used for. */
const requestsOf = perAccount(() => new Map<string, string>());

/** Places the account's calls and sends its texts, by the domain's rules. */
export function livePhoneOf(sandbox: Service, account: Account, rooms?: CallRoomPort) {
  return makeLiveVizez(
    storeOf(account),
    carrierFor(sandbox, account),
    () => Date.now(),
    () => settingsOf(account).callRecording,
    defaultCallHardLimitSeconds,
    rooms,
    // Without its history: the request is stored before it is admitted, and would refuse itself.
    async (action) =>
      withLedger(sandbox, account, (ledger) =>
        ledger.admit(action, { resourceId: account.id, attempts: [] }),
      ),
  );
}

function storeOf(account: Account): LivePhoneStore {
  const { calls, messages } = phoneOf(account);
  const requests = requestsOf(account);
  return {
    calls: () => [...calls.values()],
    putCall: (call) => calls.set(call.id, call),
    message: (id) => messages.get(id),
    messages: () => [...messages.values()],
    putMessage: (message) => messages.set(message.id, message),
    smsReplyConsent: (lineId, peer) => smsConsentsOf(account).get(conversationKey(lineId, peer)),
    claim: (id: string, kind: 'call' | 'message', fingerprint: string, record: object) => {
      const records: Map<string, object> = kind === 'call' ? calls : messages;
      // A record that no request made holds its id against every request.
      const first = requests.get(id) ?? (records.has(id) ? 'no request' : undefined);
      if (first === undefined) {
        requests.set(id, fingerprint);
        records.set(id, record);
      }
      const value = records.get(id) as LiveCallRecord & MessageRecord;
      return { fresh: first === undefined, value, fingerprint: first };
    },
  };
}
