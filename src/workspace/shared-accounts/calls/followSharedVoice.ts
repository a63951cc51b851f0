import { answeredTooLate, failureMessage } from '@/domain';
import { isProvisionalVoiceCall, legIsOver, type VoiceState } from '@/native';
import { legIsUp } from '@/presentation';
import { applyVoiceSnapshot, hasCallId, subscribeVoiceState } from '@/voice';
import { findSharedActive } from './findSharedActive';
import { ownsSid, sharedVoiceMatches, type SharedActiveCall } from './sharedActiveCall';
import type { SharedCalls } from './sharedCalls';

/** One leg of the device, from its first state to its end. A search counts only for its own. */
type Leg = Pick<VoiceState, 'sid' | 'invitationId'> & { latest: VoiceState; searching?: boolean };

/** Keeps the shared active call in step with the device's leg. Gives its stop. */
export function followSharedVoice(calls: SharedCalls): () => void {
  let leg: Leg | undefined;

  function follow(state: VoiceState): void {
    leg = legAfter(leg, state);
    if (calls.outgoingSetup.follow(state)) return;
    const active = calls.active();
    if (legIsOver(state.status)) {
      if (!active || !endsWith(active, state, calls)) return;
      calls.setActive(null);
      tellElsewhere(active, state, calls);
    } else if (active && sharedVoiceMatches(active, state)) {
      applyState(active, state, calls);
    } else if (leg && mayBeSharedCall(state, calls)) {
      calls.setActive(null);
      if (!leg.searching && !isPersonalCall(state, calls)) void search(leg);
    }
  }

  async function search(searched: Leg): Promise<void> {
    const state = searched.latest;
    searched.searching = true;
    const found = await findSharedActive(state, calls.surroundings().groups.directory);
    searched.searching = false;
    if (searched !== leg) return;
    if (found && calls.sameScope(found.workspaceId)) {
      calls.setActive(found);
      if (searched.latest.status === 'connected') void calls.showAccountOf(found);
    } else if (searched.latest !== state) {
      // The states that came meanwhile are worth one more search, not one each.
      follow(searched.latest);
    }
  }

  const unsubscribe = subscribeVoiceState(follow);
  return () => {
    leg = undefined;
    unsubscribe();
  };
}

function legAfter(leg: Leg | undefined, state: VoiceState): Leg | undefined {
  const { sid, invitationId } = state;
  if (legIsOver(state.status)) {
    const isOver =
      (!sid || sid === leg?.sid) && (!invitationId || invitationId === leg?.invitationId);
    return isOver ? undefined : leg;
  }
  const isSame = leg && sid === leg.sid && invitationId === leg.invitationId;
  return isSame ? Object.assign(leg, { latest: state }) : { sid, invitationId, latest: state };
}

/** An end that names nothing is anyone's, unless it may be that of a call being placed. */
function endsWith(active: SharedActiveCall, state: VoiceState, { outgoingSetup }: SharedCalls) {
  const { sid, invitationId } = state;
  if (outgoingSetup.holds(sid || invitationId ? active.call.id : undefined)) return false;
  return (
    (!sid || ownsSid(active, sid)) &&
    (!invitationId || invitationId === active.voiceIdentity?.invitationId)
  );
}

/** A call that was lost is marked in its account's list, which nobody sees while another is shown. */
function tellElsewhere(
  { workspaceId }: SharedActiveCall,
  { error }: VoiceState,
  calls: SharedCalls,
) {
  if (!error || answeredTooLate(error) || calls.surroundings().groups.selectedId === workspaceId)
    return;
  calls.showLegError(failureMessage({ message: error }, error));
}

function applyState(active: SharedActiveCall, state: VoiceState, calls: SharedCalls): void {
  const { call, voiceIdentity } = active;
  const invitationId = voiceIdentity?.invitationId ?? state.invitationId;
  calls.setActive({
    ...active,
    call: applyVoiceSnapshot(call, state),
    voiceIdentity: { ...voiceIdentity, invitationId },
  });
  const answered = call.voiceStatus !== 'connected' && state.status === 'connected';
  if (answered && call.direction === 'incoming') void calls.showAccountOf(active);
}

function mayBeSharedCall({ sid, status }: VoiceState, { outgoingSetup }: SharedCalls): boolean {
  if (status === 'incoming' || legIsUp(status)) return true;
  return Boolean(sid) && (status === 'connecting' || status === 'ringing') && outgoingSetup.holds();
}

/** The leg's state is told again with every word of a call; no shared account need be read for that. */
function isPersonalCall({ sid }: VoiceState, calls: SharedCalls): boolean {
  const call = calls.surroundings().personalCall;
  return call !== null && !isProvisionalVoiceCall(call) && hasCallId(call, sid);
}
