/*
 * Brings a call to its end, whether through its owner, the carrier or the time limit, by way of
 * endCall. That function first releases the phones, then writes the final record in one change,
 * and for an answered call with capture sets an alarm for the review. The review fills in the
 * summary and the recording two seconds later, so the record is 'processing' in between.
 */
import { decode } from '@/domain/base/record';
import { reconcileAssistantZandleOutcome } from '@/domain/calls/assistant/callBackOutcome';
import { CallerIntake } from '@/domain/calls/intake/callerIntake';
import {
  completeEndedCallerIntake,
  missingUsefulIntake,
} from '@/domain/calls/intake/callerIntakeCompletion';
import { endCallAssistance } from '@/domain/calls/joining/callAssistance';
import { callTalkDurationSeconds } from '@/domain/calls/rooms/roomAnswer';
import { carrierHangupOutcome } from '@/domain/calls/settlement/carrierHangup';
import type { SyncedCall } from '@/domain/sync/workspaceRecords';
import type { Account } from '../../../account';
import { setAlarm } from '../../../clock';
import { phoneOf } from '../../../phone';
import { deleteAudioWhenDue } from '../../recordings/dueAudio';
import { readyRecording } from '../../recordings/readyRecording';
import { actorOf } from './audience';
import { at, change, hasEnded, type LiveCall, recordOf } from './liveCall';
import { silence } from './ringing';

const postCallMs = 2000;

/** The one way in which a call ends. A call that was answered is "completed" whatever is given. */
export function endCall(live: LiveCall, outcome: Partial<SyncedCall>): void {
  // The first ending stands. A limit that runs out after the owner has hung up changes nothing.
  if (hasEnded(live)) return;
  releasePhones(live);
  const call = recordOf(live);
  const answered = call.answeredAt !== undefined || call.status === 'in-progress';
  // Later spreads win: 'canceled' holds only if the outcome brings no status and the call was not
  // answered. The conditions look at `call`, read before this change, so they see the call as it
  // was when it ended.
  change(live, {
    status: 'canceled',
    ...outcome,
    ...(answered && { status: 'completed' }),
    durationSeconds: callTalkDurationSeconds(call, Date.now()),
    ownerAudio: undefined,
    takeover: undefined,
    ...(call.assistantStatus && { assistantStatus: 'off', assistantJoined: false }),
    ...(call.assistance && { assistance: endCallAssistance(call.assistance) }),
    ...messageOf(call),
    ...(answered && call.capture && { postCallStatus: 'processing' }),
    ...(call.recording && { recording: { status: 'processing' } }),
  });
  if (answered && call.capture) setAlarm(Date.now() + postCallMs, () => review(live));
}

export function endByOwner(live: LiveCall, person: Account): void {
  endCall(live, { endReason: 'owner-ended', endedBy: actorOf(live, person) });
}

/** The carrier reports the end, with its cause when nobody had answered. */
export function endByCarrier(live: LiveCall, cause?: 'no_answer' | 'user_busy'): void {
  const call = recordOf(live);
  // A call that is not in progress and has no cause counts as given up by the caller. This also
  // applies to one still ringing at its limit, since endAtLimit passes no cause.
  const gaveUp = call.status === 'in-progress' ? undefined : 'originator_cancel';
  endCall(live, carrierHangupOutcome(call, cause ?? gaveUp, undefined));
}

export function endAtLimit(live: LiveCall): void {
  const { createdAt, maxDurationSeconds } = recordOf(live);
  // The limit counts from creation and not from the answer: with 600 seconds, a call answered
  // after 30 has 570 left.
  at(live, createdAt + maxDurationSeconds * 1000, () => endByCarrier(live));
}

/** Nothing rings, is connected or is still to happen for this call. */
export function releasePhones(live: LiveCall): void {
  // These callbacks run while the seats and the holder are still in place.
  for (const end of live.atEnd) end();
  live.atEnd.clear();
  live.stopRing?.();
  for (const id of live.bells.keys()) silence(live, id);
  // The stop goes out before the seats are cleared, as their keys tell which devices to send it
  // to. A device without a line is passed over.
  for (const { line } of live.seats.keys()) line?.send({ type: 'stop', callId: live.id });
  live.seats.clear();
  live.holder = undefined;
  live.room &&= { ...live.room, status: 'ended' };
}

/** What a caller had told the assistant is kept as their message when it is enough for one. */
function messageOf(call: SyncedCall): Partial<SyncedCall> {
  const { direction, mode, participation } = call;
  // An empty result leaves messageOutcome untouched, unlike the 'none' below, which says that an
  // assistant's call brought no readable intake.
  if (direction !== 'incoming' || mode !== 'delegate' || participation === 'owner_active')
    return {};
  const intake = decode(CallerIntake, call.intake);
  if (!intake) return { messageOutcome: 'none' };
  // One missing useful detail is enough for 'unclear', and the intake is then not completed.
  if (missingUsefulIntake(intake).length > 0) return { messageOutcome: 'unclear' };
  return { messageOutcome: 'left', intake: completeEndedCallerIntake(intake, Date.now()) };
}

function review(live: LiveCall): void {
  const call = phoneOf(live.account).calls.get(live.id);
  // A record that is gone by now, or no longer 'processing', is left as it is.
  if (call?.postCallStatus !== 'processing') return;
  change(live, {
    summary: live.gist ?? (call.summary || 'The call ended before much was said.'),
    transcriptionStatus: 'complete',
    postCallStatus: 'complete',
    ...(call.recording?.status === 'processing' && { recording: readyRecording(call) }),
  });
  // The record is read again so that the outcome is worked out with the summary that was just
  // written.
  change(live, reconcileAssistantZandleOutcome(recordOf(live), undefined, Date.now()));
  deleteAudioWhenDue(live.account, live.id);
}
