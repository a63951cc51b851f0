import type { SyncedCall } from '@/domain';
import { activeVoiceCallKey, isProvisionalVoiceCall, type ActiveCall } from '@/native';
import { post, thenSent } from '../callRequests';
import { accountGuard, isCurrentAccount, type CallActionContext } from '../context';
import { endVoice } from '../device/voiceLeg';
import { getVoiceState } from '../device/voiceStore';
import { ignoreFailure } from '../settlement';
import { findCallOfLeg, isSameCall } from '../tracking/callOfLeg';
import { endCurrentCall, type EndSteps } from './endCurrentCall';
import { isCallEndMissing, isCallEndRefused, unconfirmedCallEnd } from './endFailures';

/** Ends the personal phone's current call, on the device and on the service. */
export async function endCall(context: CallActionContext): Promise<void> {
  const { tracker, notices } = context;
  const guard = accountGuard(context);
  const getState = async () => {
    const state = await getVoiceState();
    guard();
    return state;
  };
  const unconfirmed = (callId: string) => {
    if (isCurrentAccount(context)) notices.callEndUnconfirmed(callId);
  };

  const { sid } = await getState();
  const active = latestOf(context.activeCall, tracker.activeCall());
  const target = endTarget(active, context.data.calls, sid);
  const endSetup = active ? tracker.cancelOutgoingSetup(active.id) : undefined;

  const steps: EndSteps = {
    getState,
    endVoice,
    unconfirmed,
    async leaveInvitation(callId, requestId, onSent) {
      await post('/v1/calls/join', { callId, requestId, action: 'leave' }, thenSent(guard, onSent));
    },
    async endLogicalCall(id, onSent) {
      guard();
      if (endSetup && id === active?.id) {
        return endSetup(onSent).catch((error: unknown) => {
          if (!isCallEndRefused(error) && tracker.holdsOutgoingSetup(id)) unconfirmed(id);
          throw error;
        });
      }
      await post('/v1/calls/end', { id }, thenSent(guard, onSent));
      if (target && isCurrentAccount(context)) tracker.confirmCallEnd(target);
    },
  };

  try {
    await endCurrentCall(target, steps);
  } catch (error) {
    if (!active || !isCallEndMissing(error) || !tracker.holdsOutgoingSetup(active.id)) throw error;
    unconfirmed(active.id);
    throw unconfirmedCallEnd(error);
  }
  // A call that is still being set up stays on the screen until the service says that it is over.
  if (active && !endSetup)
    context.setActiveCall((shown) => (shown && isSameCall(shown, active) ? null : shown));
  void context.refresh().catch(ignoreFailure);
}

/**
 * The leg that End was pressed on may have got its call id since the screen was drawn. Under its
 * older record nothing would be ended.
 */
function latestOf(drawn: ActiveCall | null, now: ActiveCall | null): ActiveCall | null {
  return drawn && now && activeVoiceCallKey(drawn) === activeVoiceCallKey(now) ? now : drawn;
}

/** The service's own record of the call, where the sync has brought one, with the leg as it was drawn. */
function endTarget(
  active: ActiveCall | null,
  calls: readonly SyncedCall[],
  sid: string | undefined,
): ActiveCall | null {
  const byLeg = !active || (isProvisionalVoiceCall(active) && active.clientSid === sid);
  const synced = byLeg ? findCallOfLeg(calls, sid) : calls.find(({ id }) => id === active.id);
  return synced ? { ...synced, voiceStatus: active?.voiceStatus } : active;
}
