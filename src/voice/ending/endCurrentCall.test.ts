/*
 * Checks which steps `endCurrentCall` takes, and in which order, for a call record and a phone
 * state. The fake steps write what they are asked into one list, which is joined and compared as
 * text, so a wrong order fails as much as a wrong step. A last test lets both sides fail.
 */
import type { CallJoinRequest } from '@/domain';
import { exampleCall } from '@/domain/calls/callRecord.fixture';
import type { ActiveCall, VoiceState } from '@/native';
import { leg } from '@/native/voiceState.fixture';
import { answered } from '../steps.fixture';
import { endCurrentCall, type EndSteps } from './endCurrentCall';

const call = (fields: Partial<ActiveCall> = {}): ActiveCall => ({
  ...exampleCall({ id: 'a', status: 'in-progress' }),
  ...fields,
});
/**
 * The status of the request decides: with `listening` the invitation is left, with `active` the
 * call itself is ended.
 */
const invited = (status: CallJoinRequest['status']) => ({
  callId: 'a',
  revision: 1,
  phase: 'listening' as const,
  requests: [{ id: 'ask', actor: 'owner', name: '', reason: '', createdAt: 0, until: 9, status }],
});
const here = leg('connected', { sid: 'a' });

function stepsFor(state: VoiceState, asked: string[]): EndSteps {
  return {
    getState: async () => state,
    // `any` shows a hang-up without an id, which ends whatever call the device has.
    endVoice: async (sid = 'any') => void asked.push(`hang up ${sid}`),
    leaveInvitation: async (_, invitation) => asked.push(`leave ${invitation}`),
    endLogicalCall: async (id) => asked.push(`end ${id}`),
    unconfirmed: () => {},
  };
}

// For a synced record the phone's sid is hung up only where it equals `clientSid`: `leg` does,
// while `b` does not and the record's own `a` is used. A placement without a `clientSid` gives no
// id, so it hangs up `any` while the phone has no sid, and nothing once that sid is `b`. Delegated
// calls go to the service first, hence `end a, hang up a`.
test.each<[string, ActiveCall | null, VoiceState, string]>([
  ['a direct call', call(), here, 'hang up a, end a'],
  [
    'a call that rings here',
    call({ status: 'ringing' }),
    leg('incoming', { sid: 'a' }),
    'hang up a',
  ],
  [
    'a leg with its own id',
    call({ clientSid: 'leg' }),
    leg('connected', { sid: 'leg' }),
    'hang up leg, end a',
  ],
  [
    'a call whose place another took',
    call({ direction: 'outgoing' }),
    leg('incoming', { sid: 'b' }),
    'hang up a, end a',
  ],
  [
    'the room of the assistant',
    call({ mode: 'delegate', transport: 'room' }),
    here,
    'end a, hang up a',
  ],
  [
    'listening in',
    call({ mode: 'delegate', assistance: invited('listening') }),
    here,
    'leave ask, hang up a',
  ],
  [
    'a call that was joined',
    call({ mode: 'delegate', assistance: invited('active'), participation: 'owner_active' }),
    here,
    'end a, hang up a',
  ],
  [
    'a ring of the assistant',
    call({ mode: 'delegate' }),
    leg('incoming', { sid: 'a' }),
    'hang up a',
  ],
  ['a call not synced yet', call({ id: 'native:a', clientSid: 'a' }), here, 'hang up a'],
  ['a placement', call({ id: 'native:call' }), leg('connecting'), 'hang up any'],
  [
    'a placement that a ring replaced',
    call({ id: 'native:call' }),
    leg('incoming', { sid: 'b' }),
    '',
  ],
  ['a leg without a record', null, here, 'hang up a'],
])('ending %s', async (_, shown, state, expected) => {
  const asked: string[] = [];
  await endCurrentCall(shown, stepsFor(state, asked));
  expect(asked.join(', ')).toBe(expected);
});

test('when both sides fail, both failures are told', async () => {
  const [local, remote] = [new Error('leg'), answered(503)];
  const steps = {
    ...stepsFor(here, []),
    endVoice: () => Promise.reject(local),
    // Alone, a 503 would be retried later and not thrown. Beside a failed hang-up it is reported
    // at once, after the local failure.
    endLogicalCall: () => Promise.reject(remote),
  };
  await expect(endCurrentCall(call(), steps)).rejects.toMatchObject({
    message: 'Zandle could not confirm local and remote call teardown.',
    errors: [local, remote],
  });
});
