import { askedAgainWhenLost } from '@/api';
import { isTerminalCallStatus } from '@/domain';
import {
  type CallCommands,
  type CallOrder,
  callBody,
  completeEnded,
  notPlaced,
  type SendCall,
} from './callOrder';
import type { DirectDial } from './dialDirect';

/**
 * A call that this phone joins once the service has created it. The same order keeps its request id
 * while its outcome is open. The call bears that id, and once it is seen to have ended, the order means
 * another call: nobody was rung before this phone had joined.
 */
export function directCall(
  order: CallOrder,
  { accountId, pending, calls }: CallCommands,
  send: SendCall,
): Pick<DirectDial, 'create' | 'giveUp'> {
  const identity = { accountId, kind: 'call', fingerprint: fingerprintOf(order) } as const;
  const open = pending.find(identity);
  if (open) completeEnded(open, calls);
  const command = pending.begin(identity);
  return {
    giveUp: command.complete,
    async create() {
      const call = await askedAgainWhenLost(() => send(callBody(order, command.requestId)));
      // A repeat is answered with the first call. When that is over, nobody is being called, and the
      // order means another call only once the owner can see how it ended.
      const stands = call.status !== 'uncertain' && !isTerminalCallStatus(call.status);
      if (stands || call.status === 'failed') command.complete();
      if (!stands) throw notPlaced(call);
      return call;
    },
  };
}

function fingerprintOf({ lineId, destination, capture, recordAudio }: CallOrder): string {
  return JSON.stringify([lineId, destination, null, capture, recordAudio]);
}
