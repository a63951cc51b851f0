/*
 * Carries out the owner's commands on a live call: entering its room, leaving, ending, bringing in
 * the assistant and recording. A handler checks the body, finds the live call and then works on
 * what the call's parts share: its `seats`, keyed by device, and its record, read with `recordOf`
 * and replaced through `change`.
 */
import { z } from 'zod';
import { decideAssistantJoin } from '@/domain/calls/assistant/assistantJoin';
import { LiveError, refused } from '@/domain/calls/liveError';
import { setCallRecording } from '@/domain/calls/recording/callRecording';
import {
  assertAssistantCallEnd,
  AssistantCallEndExpectation,
} from '@/domain/calls/rooms/callHangup';
import { accept } from '../../accept';
import { post } from '../../endpoint';
import { phoneOf } from '../../phone';
import { settingsOf } from '../settings';
import { askingDevice } from './devices/askingDevice';
import { endByOwner } from './live/ending';
import { leaveSeat } from './live/leaving';
import {
  assistantIsOn,
  change,
  hasEnded,
  liveCallOf,
  recordOf,
  requireRoom,
  shown,
} from './live/liveCall';
import { admissionOf } from './live/seats';
import { seatCaller } from './outgoing';
import { nameForCallers } from './talk/conversations';
import { asides } from './talk/scripts';
import { say } from './talk/speech';

const invalid = 'Name the call.';
const ByCallId = z.object({ callId: z.string() });
const ById = z.object({ id: z.string() });
/**
 * `expectedAssistant` may be anything here. Its presence alone decides whether the whole body is
 * checked again against the stricter expectation.
 */
const EndRequest = ById.extend({
  action: z.literal('status').optional(),
  expectedAssistant: z.unknown().optional(),
});
const LeaveRequest = ByCallId.extend({ participantIdentity: z.string().optional() });
const RecordingRequest = ByCallId.extend({ enabled: z.boolean() });

export const controlEndpoints = [
  post('/v1/calls/room', (call) => {
    const live = liveCallOf(call, accept(ByCallId, call.body, invalid).callId);
    requireRoom(live);
    const device = askingDevice(call);
    const seat = live.seats.get(device);
    // A device that is already seated gets the admission of its present seat, so asking twice does
    // not seat it twice.
    if (seat) return admissionOf(seat);
    const { status, ownerDroppedAt } = recordOf(live);
    const awaited = status === 'awaiting-client' || ownerDroppedAt !== undefined;
    // A new seat needs a call that waits for its owner and has nobody seated. When two devices ask
    // for such a call, the first is seated and the second gets the 409.
    if (!awaited || live.seats.size > 0) {
      throw refused(409, 'Join this call, take it over or move it here first.');
    }
    return admissionOf(seatCaller(live, device));
  }),

  post('/v1/calls/leave', (call) => {
    const { callId, participantIdentity } = accept(LeaveRequest, call.body, invalid);
    const live = liveCallOf(call, callId);
    const seat = live.seats.get(askingDevice(call));
    // A leave that comes late is not meant for the device's next admission.
    const meant = [undefined, seat?.participantIdentity].includes(participantIdentity);
    // A leave without an identity matches through the `undefined` in the list. With no seat, or
    // with another admission's identity, nothing happens and the request still succeeds.
    if (seat && meant) leaveSeat(live, seat);
  }),

  post('/v1/calls/end', (call) => {
    const { id, action, expectedAssistant } = accept(EndRequest, call.body, invalid);
    // Comes before `liveCallOf` so that an unknown id is answered with the code `call_not_found`.
    if (!phoneOf(call.account).calls.has(id)) {
      throw new LiveError({ status: 404, code: 'call_not_found', message: 'Call not found.' });
    }
    const live = liveCallOf(call, id);
    if (expectedAssistant !== undefined) {
      const sentence = 'Say what you saw of the assistant’s call.';
      const expectation = accept(AssistantCallEndExpectation, call.body, sentence);
      // Has to come before the call is ended: if the assistant's call is no longer as the app saw
      // it, the command must stop here.
      assertAssistantCallEnd(recordOf(live), expectation);
    }
    // With `status` the app asks whether the call is over without ending it. Both forms get the
    // same kind of answer, read from the call afterwards.
    if (action !== 'status') endByOwner(live, call.actor);
    return { callId: id, endConfirmed: hasEnded(live) };
  }),

  post('/v1/calls/assistant', (call) => {
    const live = liveCallOf(call, accept(ById, call.body, invalid).id);
    const { action } = decideAssistantJoin({
      requestedByOwner: true,
      assistantEnabled: settingsOf(call.account).routingSettings.assistantEnabled,
      callState: hasEnded(live) ? 'ended' : 'active',
      alreadyJoined: assistantIsOn(live),
    });
    const joined = { assistantJoined: true, assistantStatus: 'active' } as const;
    // On any other decision the call is left alone and nothing is said, but the answer is the
    // same.
    if (action === 'join_maravel') {
      change(live, joined);
      say(live, asides.joining(nameForCallers(live)), live.plan.wordByWord);
    }
    return joined;
  }),

  post('/v1/calls/recording', (call) => {
    const { callId, enabled } = accept(RecordingRequest, call.body, invalid);
    const live = liveCallOf(call, callId);
    const changed = setCallRecording(
      recordOf(live),
      enabled,
      settingsOf(call.account).callRecording,
    );
    // Recording starts at once on a call in progress that has none yet. While a call still rings
    // just the setting is stored, and a recording that exists is not replaced.
    const begins = enabled && changed.status === 'in-progress' && !changed.recording;
    // When `begins` is false the spread adds nothing, so the record keeps whatever `recording` it
    // had.
    change(live, { ...changed, ...(begins && { recording: { status: 'recording' } }) });
    return shown(live);
  }),
];
