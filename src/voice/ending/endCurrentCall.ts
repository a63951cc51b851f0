import { isOpenCallJoin } from '@/domain';
import { isProvisionalVoiceCall, legIsOver, type ActiveCall, type VoiceState } from '@/native';
import { legIsUp, shouldEndLogicalCall } from '@/presentation';
import { hasCallId } from '../tracking/callOfLeg';
import { reportEndFailures } from './endFailures';
import { hangUpAndEnd, type ServerStep } from './hangUpAndEnd';

export type EndSteps = {
  getState(): Promise<VoiceState>;
  /** Without an id it ends whatever call the device has. */
  endVoice(sid?: string): Promise<void>;
  unconfirmed(callId: string): void;
  leaveInvitation(callId: string, invitationId: string, onSent: () => void): Promise<unknown>;
  endLogicalCall(callId: string, onSent: () => void): Promise<unknown>;
};

/** Hangs up, and tells the service what that means: the end of the call, a leaving, or nothing. */
export async function endCurrentCall(call: ActiveCall | null, steps: EndSteps): Promise<void> {
  const state = await steps.getState();
  const invitation = call?.assistance?.requests.find(isOpenCallJoin);
  let server: ServerStep | undefined;
  let unconfirmed: (() => void) | undefined;
  if (call && invitation) {
    server = (onSent) => steps.leaveInvitation(call.id, invitation.id, onSent);
  } else if (call && endsWithLeg(call, state)) {
    server = (onSent) => steps.endLogicalCall(call.id, onSent);
    unconfirmed = () => steps.unconfirmed(call.id);
  }

  const sid = legToEnd(call, state);
  const hangUp = async () => {
    // A leg that has a `sid` by now is not the one that the owner meant.
    if (sid || !(await steps.getState()).sid) await steps.endVoice(sid);
  };
  const order = call?.mode === 'delegate' ? 'server first' : 'together';
  reportEndFailures(await hangUpAndEnd(hangUp, server, { order, unconfirmed }));
}

function endsWithLeg(call: ActiveCall, { sid, status }: VoiceState): boolean {
  if (isProvisionalVoiceCall(call)) return false;
  const isHere = hasCallId(call, sid) && !legIsOver(status);
  const inRoom = call.transport === 'room' && isHere && legIsUp(status);
  // A ring that stops as it is declined has not been answered: the caller may be the assistant's.
  const rang = call.voiceStatus === 'incoming' && !isHere;
  return inRoom || shouldEndLogicalCall(call, rang ? 'incoming' : status);
}

function legToEnd(call: ActiveCall | null, { sid }: VoiceState): string | undefined {
  if (!call) return sid;
  if (isProvisionalVoiceCall(call)) return call.clientSid;
  return sid && sid === call.clientSid ? sid : call.id;
}
