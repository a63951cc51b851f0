import { legIsOver } from '@/native';
import { endVoice, getVoiceState } from '@/voice';
import { ownsSid, type SharedActiveCall } from './sharedActiveCall';

/**
 * Hangs up this call's leg and no other; one that is `placed` here may have no id yet. Gives true
 * when it couldn't, because the leg is known only by its invitation so far.
 */
export async function hangUpOwnLeg(record: SharedActiveCall, placed = false): Promise<boolean> {
  const { sid, invitationId, status } = await getVoiceState();
  if (invitationId !== record.voiceIdentity?.invitationId) return false;
  if (!sid && invitationId) return !legIsOver(status);
  const isOwn = sid ? ownsSid(record, sid) : placed && !legIsOver(status);
  if (isOwn) await endVoice(sid);
  return false;
}
