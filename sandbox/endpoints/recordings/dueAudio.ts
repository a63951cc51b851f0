import { audioDeletionDue, deletedRecording } from '@/domain/calls/recording/audioDeletion';
import type { Account } from '../../account';
import { setAlarm } from '../../clock';
import { phoneOf } from '../../phone';

/** Deletes a call's audio once it may no longer be kept. Call it again after what may bring that forward. */
export function deleteAudioWhenDue(account: Account, callId: string): void {
  const { calls } = phoneOf(account);
  const call = calls.get(callId);
  const due = call?.recording && audioDeletionDue(call);
  if (!due) return;
  const now = Date.now();
  if (due.at > now) {
    setAlarm(due.at, () => deleteAudioWhenDue(account, callId));
    return;
  }
  const deletion = { reason: due.reason, requestedAt: due.at, completedAt: now };
  calls.set(callId, { ...call, recording: deletedRecording(call.recording, deletion) });
}
