import { voiceMayHaveCall } from '@/native';
import { endVoice, getVoiceState } from '@/voice';
import { ownsSid, type SharedActiveCall } from './sharedActiveCall';

/**
 * Hangs up this call's leg and no other. Gives true when it couldn't, because the leg is known only
 * by its invitation so far.
 */
export async function hangUpOwnLeg(record: SharedActiveCall): Promise<boolean> {
  const { sid, invitationId, status } = await getVoiceState();
  if (invitationId !== record.voiceIdentity?.invitationId) return false;
  if (!sid) return invitationId !== undefined && voiceMayHaveCall(status);
  if (ownsSid(record, sid)) await endVoice(sid);
  return false;
}
