import { sessionGuard } from '@/api';
import type { SyncedCall } from '@/domain';
import { isProvisionalVoiceCall, type ActiveCall } from '@/native';
import { personalPath, postForCall } from '../callRequests';
import { accountGuard, isCurrentAccount, type CallActionContext } from '../context';
import { VOICE_SESSION_CHANGED } from '../device/sessionTeardown';
import { CALL_IN_THE_WAY } from '../device/voiceSession';
import { ignoreFailure } from '../settlement';
import { activeCallFor } from '../tracking/activeVoiceCall';
import { hasCallId } from '../tracking/callOfLeg';
import {
  canonicalDestination,
  needsNoPhone,
  type CallCommands,
  type CallOrder,
  type PlacedCall,
  placedCall,
} from './callOrder';
import { directCall } from './directCall';
import { dialDirect, type DialedCallView } from './dialDirect';
import { createRemoteCall } from './remoteCall';

/** The device has one call at a time. One that was hung up is in the way until its end is confirmed. */
export function assertFreeToCall(inCall: boolean, settingUp: boolean): void {
  if (inCall) throw new Error(CALL_IN_THE_WAY);
  if (settingUp) throw new Error('Your last call is still ending. Try again in a moment.');
}

export const callCommands = ({ accountId, pending, data }: CallActionContext): CallCommands => ({
  accountId,
  ownerId: accountId,
  pending,
  calls: data.calls,
});

/** Places a call of the personal account. Gives nothing when the owner ended it during its setup. */
export async function placeCall(
  context: CallActionContext,
  typed: CallOrder,
): Promise<PlacedCall | null> {
  const { accountId, tracker, readWorkspace, refresh } = context;
  context.requireConnection();
  assertFreeToCall(context.activeCall !== null, tracker.holdsOutgoingSetup());
  const line = context.data.lines.find(({ id, voice }) => id === typed.lineId && voice);
  if (!line) throw new Error('Choose an active voice line assigned to you.');

  const order = { ...typed, destination: canonicalDestination(typed.destination, line.country) };
  const commands = callCommands(context);
  const guard = accountGuard(context, VOICE_SESSION_CHANGED);
  // What needs no phone needs no view of the app either: that may end before the call has left.
  const mayLeave = needsNoPhone(order) ? sessionGuard(VOICE_SESSION_CHANGED) : guard;
  const send = (body: object) => postForCall('/v1/calls', body, mayLeave);

  const call = await (needsNoPhone(order)
    ? createRemoteCall(order, commands, { send, readWorkspace, refresh })
    : dialDirect({
        accountId,
        destination: order.destination,
        path: personalPath,
        inScope: () => isCurrentAccount(context),
        assertScope: guard,
        setup: { watch: tracker.watchOutgoingSetup, follow: tracker.followOutgoingSetup },
        ...directCall(order, commands, send),
        dialing: (created) => showDialing(context, created),
        refresh,
      }));
  if (!call) return null;
  guard();
  // It stands, whatever becomes of this read: told as failed, it would be placed a second time.
  if (!needsNoPhone(order)) void refresh().catch(ignoreFailure);
  return placedCall(call);
}

function showDialing(context: CallActionContext, call: SyncedCall): DialedCallView {
  const { tracker, notices, setActiveCall } = context;
  tracker.dialing = call;

  function stopDialing() {
    if (tracker.dialing?.id === call.id) tracker.dialing = undefined;
  }

  /** Shows this call as it stands with its end; another stays, unless this one may take its place. */
  function showEnd(end: Partial<ActiveCall>, givesWay = isVacant) {
    setActiveCall((shown) => {
      if (shown?.id === call.id) return { ...shown, ...end };
      return givesWay(shown) ? { ...call, ...end } : shown;
    });
  }

  return {
    onLeg(state) {
      stopDialing();
      setActiveCall((shown) => activeCallFor(call, state, shown));
    },
    ending: () => showEnd({ voiceStatus: 'ended' }),
    hungUp: () => showEnd({ voiceStatus: 'ended' }, () => false),
    endInDoubt: () => showEnd({ endUnconfirmed: true }),
    ended: stopDialing,
    restored: ({ sid }) =>
      showEnd({ voiceStatus: 'ended' }, (shown) => !shown || hasCallId(shown, sid)),
    released() {
      notices.callEndConfirmed(call.id);
      stopDialing();
      setActiveCall((shown) => (shown?.id === call.id ? null : shown));
    },
    showError: context.setError,
    showUnconfirmedEnd: () => notices.callEndUnconfirmed(call.id),
  };
}

/** No call is shown, or only the dialed one as it was before the service had given it an id. */
function isVacant(shown: ActiveCall | null): boolean {
  if (!shown) return true;
  return isProvisionalVoiceCall(shown) && !shown.clientSid && shown.direction === 'outgoing';
}
