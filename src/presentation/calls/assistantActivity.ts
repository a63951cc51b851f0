import { callHasEnded, callIsLive } from './callStatus';
import type { PresentedCall } from './presentedCall';

const activities = {
  remembered: { label: 'Last known', title: 'Last saved call update' },
  failed: { label: 'Needs attention', title: 'Assistant could not complete the call' },
  ended: { label: 'Call ended', title: 'Assistant call ended' },
  connecting: { label: 'Connecting', title: 'Assistant is connecting' },
  active: { label: 'On the call', title: 'Assistant is on the call' },
  takenOver: { label: 'Call in progress', title: 'Call in progress' },
};

export type AssistantActivity = { state: keyof typeof activities; label: string; title: string };

export const ownerTransferFailureDetail =
  "The transfer to your phone did not connect because your phone couldn't be reached.";

/** `remembered`: the data is old, so a call that looks under way may long be over. */
export function assistantActivity(call: PresentedCall, remembered = false): AssistantActivity {
  const state = activityState(call, remembered);
  const activity = { state, ...activities[state] };
  return state === 'active' && call.incoming
    ? { ...activity, title: 'Assistant is handling this call' }
    : activity;
}

function activityState(call: PresentedCall, remembered: boolean): AssistantActivity['state'] {
  const { status, assistantStatus } = call;
  const inFlight = callIsLive(status);
  if (remembered && inFlight) return 'remembered';
  if (assistantStatus === 'failed' || status === 'failed' || hasCallError(call)) return 'failed';
  if (callHasEnded(status) || status === 'cancelled') return 'ended';
  if (assistantStatus === 'active') return 'active';
  if (assistantStatus === 'joining') return 'connecting';
  // The owner has taken the call over, and the assistant has left.
  if (inFlight && call.participation === 'owner_active') return 'takenOver';
  return inFlight ? 'connecting' : 'ended';
}

/** The assistant did its part; only the owner's phone could not be reached. */
export function assistantOwnerTransferFailed(call: PresentedCall): boolean {
  return (
    call.assistant &&
    call.incoming &&
    call.ownerTransferFailure === 'owner-not-reachable' &&
    call.status !== 'failed' &&
    call.assistantStatus !== 'failed'
  );
}

/** An error that is shown as a failure, which that of a failed transfer is not. */
export function hasCallError(call: PresentedCall): boolean {
  return Boolean(call.error) && !assistantOwnerTransferFailed(call);
}

export function assistantOutcomeDetail(call: PresentedCall): string | undefined {
  return assistantOwnerTransferFailed(call) ? ownerTransferFailureDetail : call.error;
}
