/*
 * Offers the endpoints through which a test plays the people around a call. Some act on the
 * account and shape calls still to come, by writing the wishes that outgoing calls read; the
 * others find a live call by its id, act on it and answer with its record. Bodies are checked
 * against a schema before anything is done. One switch overwrites the record directly, so it has
 * to do by hand some of what an ordinary ending would.
 */
import { z } from 'zod';
import type { LiveCallRecord } from '@/domain/calls/callRecord';
import { isTerminalCallStatus } from '@/domain/calls/callStatuses';
import { ReasonAssessment } from '@/domain/calls/incomingCallRoute';
import { accept } from '../../accept';
import { type Call, post } from '../../endpoint';
import { phoneOf } from '../../phone';
import { IncomingCall, receiveCall } from './incoming';
import { invite } from './joins';
import { endByCarrier, releasePhones } from './live/ending';
import { type LiveCall, liveCallOf, recordOf } from './live/liveCall';
import { CallPlan } from './live/plan';
import { wishesOf } from './outgoing';
import { CellAnswer } from './ownerCell';
import { hearReason } from './routing';
import { storyOf } from './talk/conversations';
import { say } from './talk/speech';

/** What callers, the people who are called and the assistant do. The sandbox's README lists them. */

function read<Schema extends z.ZodType>(record: Schema, { body = {}, path }: Call) {
  return accept(record, body, `The sandbox's README tells what ${path} takes.`);
}

/** A switch on one call, which it answers as it then stands. */
function onCall<Shape extends z.ZodRawShape>(
  path: string,
  shape: Shape,
  act: (live: LiveCall, wish: z.output<z.ZodObject<Shape>>) => unknown,
) {
  return post(path, (call) => {
    // The body is read twice, first for the id and then for the switch's own fields; a plain
    // z.object passes over keys it does not know, so neither reading trips on the other's.
    const live = liveCallOf(call, read(z.object({ callId: z.string() }), call).callId);
    act(live, read(z.object(shape), call));
    // Read again after act, so the answer includes what the switch has just changed.
    return recordOf(live);
  });
}

/**
 * 'unavailable' is not a purpose but makes the classifier throw, which lets a test see a call
 * whose purpose cannot be checked.
 */
const Purpose = z.enum(['non_promotional', 'promotional', 'unclear', 'unavailable']);
/**
 * Only the value's type is looked at; the fields inside go into the record unchecked.
 */
const AnyChange = z.custom<Partial<LiveCallRecord>>((value) => typeof value === 'object');

export const playSwitches = [
  post('/calls/ring', (call) =>
    recordOf(receiveCall(call.sandbox, call.account, read(IncomingCall, call))),
  ),
  post('/calls/next', (call) => {
    // Holds one plan at a time: posting again before a call is placed replaces it, and the next
    // call to go out uses it up.
    wishesOf(call.account).next = read(CallPlan, call);
  }),
  post('/calls/purpose', (call) => {
    wishesOf(call.account).purpose = read(z.object({ purpose: Purpose }), call).purpose;
  }),
  post('/calls/cell', (call) => {
    // Unlike the next plan, this answer stays in force for later calls until it is set again.
    wishesOf(call.account).cell = read(z.object({ answer: CellAnswer }), call).answer;
  }),

  onCall('/calls/hang-up', {}, (live) => endByCarrier(live)),
  onCall(
    '/calls/caller',
    { reason: z.string().min(1), assessment: ReasonAssessment.default('routine') },
    (live, { reason, assessment }) => hearReason(live, reason, assessment),
  ),
  onCall(
    '/calls/invite',
    { reason: z.string().optional(), ring: z.boolean().optional() },
    (live, { reason = storyOf(live).reason, ring }) => invite(live, reason, ring),
  ),
  onCall(
    '/calls/say',
    {
      speaker: z.enum(['owner', 'remote', 'assistant']).default('remote'),
      text: z.string().min(1),
      wordByWord: z.boolean().optional(),
    },
    (live, { speaker, text, wordByWord }) => say(live, { by: speaker, text }, wordByWord),
  ),
  // Past every rule, so that a test can reach any state.
  onCall('/calls/change', { change: AnyChange }, (live, { change }) => {
    // Writing a terminal status runs none of the usual ending steps, so the phones are released
    // here. A change without a status falls back to '', which leaves them alone.
    if (isTerminalCallStatus(change.status ?? '')) releasePhones(live);
    // An answered room would put its call back in progress with the next word.
    if (change.status && live.room) live.room = { ...live.room, answeredAt: undefined };
    // The record is read after the release, so whatever that changed is kept. The merge is
    // shallow: a nested object in the change replaces the old one whole.
    phoneOf(live.account).calls.set(live.id, { ...recordOf(live), ...change });
  }),
];
