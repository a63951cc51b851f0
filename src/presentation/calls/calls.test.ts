/*
 * Checks what is shown of a call while it runs and after: the assistant's state, whether the owner
 * may join, lost connections, the saved rule's label and the clock. Most tests lay a few fields
 * over a default record, so a row names just what decides its result. The clock tests at the end
 * follow one offset, from the call's answer to the time printed beside a turn.
 */
import type { CallAssistance } from '@/domain';
import { setPhoneAhead } from '@/platform/serviceClock.fixture';
import { assistantOn, call, type CallFields, noon, record } from '../records.fixture';
import { assistantActivity } from './assistantActivity';
import { canJoinAssistant } from './assistantRole';
import { callClockTiming, transcriptTurnTiming } from './callTiming';
import { withDroppedCalls } from './droppedCalls';
import { savedIncomingRuleLabel } from './incomingRule';

// Old data matters only for a call that looks under way: the cancelled one reads as ended although
// remembered. The last two rows share an error, but a transfer that failed to reach the owner does
// not count as the assistant's failure.
test.each<[CallFields, boolean, string]>([
  [{ status: 'in-progress', ...assistantOn }, true, 'Last saved call update'],
  [{ status: 'in-progress', ...assistantOn }, false, 'Assistant is handling this call'],
  [{ direction: 'outgoing', status: 'active', ...assistantOn }, false, 'Assistant is on the call'],
  [{ status: 'ringing' }, false, 'Assistant is connecting'],
  [{ status: 'dispatching' }, false, 'Assistant is connecting'],
  [{ status: 'connecting' }, true, 'Last saved call update'],
  [{ status: 'in-progress', participation: 'owner_active' }, false, 'Call in progress'],
  [{ status: 'cancelled', ...assistantOn }, true, 'Assistant call ended'],
  [{ error: 'No.' }, false, 'Assistant could not complete the call'],
  [{ error: 'No.', ownerTransferFailure: 'owner-not-reachable' }, false, 'Assistant call ended'],
])('the assistant on %j, remembered %s: %s', (fields, remembered, title) => {
  expect(assistantActivity(call({ mode: 'delegate', ...fields }), remembered).title).toBe(title);
});

/**
 * Joining depends on the phase alone; the other fields just complete the type.
 */
const assistanceIn = (phase: CallAssistance['phase']): CallAssistance => ({
  callId: 'call',
  revision: 1,
  phase,
  requests: [],
});

// The second row needs no active assistant, since the owner's device is already ringing. The third
// has one, but is neither delegated nor a room call. An invitation under way or a human in the
// call closes the door, and the phase `ended` opens it again.
test.each<[CallFields, boolean]>([
  [{ mode: 'delegate', ...assistantOn }, true],
  [{ transport: 'room', participation: 'device_ringing' }, true],
  [{ ...assistantOn }, false],
  [{ mode: 'delegate', ...assistantOn, clientSid: 'here' }, false],
  [{ mode: 'delegate', ...assistantOn, participation: 'owner_active' }, false],
  [{ mode: 'delegate', ...assistantOn, assistance: assistanceIn('inviting') }, false],
  [{ mode: 'delegate', ...assistantOn, assistance: assistanceIn('human') }, false],
  [{ mode: 'delegate', ...assistantOn, assistance: assistanceIn('assistant') }, true],
  [{ mode: 'delegate', ...assistantOn, assistance: assistanceIn('ended') }, true],
])('%j can be joined: %s', (fields, can) => {
  expect(canJoinAssistant(record({ status: 'in-progress', ...fields }))).toBe(can);
});

// The lost leg may be the call's own id or its `clientSid`. No mark is expected once the call is
// over, the assistant has it, or the owner's audio is elsewhere or was connected after the drop,
// here one millisecond later.
test.each<[CallFields, boolean]>([
  [{ id: 'leg' }, true],
  [{ clientSid: 'leg' }, true],
  [{}, false],
  [{ id: 'leg', status: 'completed' }, false],
  [{ id: 'leg', ...assistantOn }, false],
  [{ id: 'leg', ownerAudio: { kind: 'device', label: '', connectedAt: noon + 1 } }, false],
  [{ id: 'leg', ownerAudio: { kind: 'device', label: '', deviceId: 'here' } }, true],
  [{ id: 'leg', ownerAudio: { kind: 'device', label: '', deviceId: 'tablet' } }, false],
  [{ id: 'leg', ownerAudio: { kind: 'member', label: 'Jonas' } }, false],
])('a lost leg marks %j: %s', (fields, marked) => {
  const drops = new Map([['leg', { at: noon, lostConnection: true }]]);
  const [shown] = withDroppedCalls([record({ status: 'in-progress', ...fields })], drops, 'here');
  expect(shown?.dropped !== undefined).toBe(marked);
});

test("a turn is timed from the call's answer, unless its time is a date", () => {
  // The answer came 4 seconds after the record's creation, so a turn at 65 seconds stands at 61 on
  // the call's clock, or 1:01. The recording has its own shift of 500 ms, which gives 64,500.
  const { offsetMs } = callClockTiming(record({ answeredAt: noon + 4000 }));
  expect(transcriptTurnTiming({ startedAtMs: 65_000, endedAtMs: 66_000 }, offsetMs, 500)).toEqual({
    at: '1:01',
    startMs: 64_500,
    endMs: 65_500,
  });
  // As a date, `noon` is far more than a day in milliseconds, so no clock text is made of it.
  expect(transcriptTurnTiming({ startedAtMs: noon })).toEqual({ startMs: noon });
});

const group = (incoming: string, ringThroughDnd = false) => ({
  id: 'family',
  name: 'Family',
  rule: { incoming, ringThroughDnd, whenAway: 'intake', disclosure: [] },
});

// A version other than 1 gives no label, and a group is named in preference to the kind of caller,
// which the defaults below still supply.
test.each([
  [{ version: 2 }, undefined],
  [{}, 'Other contacts'],
  [{ caller: 'unknown' }, 'Unknown caller'],
  [{ group: group('ring', true) }, 'Family · Me, then assistant'],
  [{ group: group('ring') }, 'Family · Assistant if busy'],
  [{ group: group('assistant_only', true) }, 'Family · Assistant answers'],
])('the saved rule %j reads %s', (saved, label) => {
  expect(savedIncomingRuleLabel({ version: 1, caller: 'known', ...saved })).toBe(label);
});

test('the clock of a call runs from its answer, also on a phone that is two hours ahead', () => {
  // Created 65 seconds ago and answered 5 seconds later, so the clock should show about 60
  // seconds. Without conversion to the phone's time it would be two hours off.
  const createdAt = setPhoneAhead(7_200_000) - 65_000;
  const started = callClockTiming(record({ createdAt, answeredAt: createdAt + 5000 }));
  // The service's time is known to the second, and some time has passed since.
  expect(Math.abs(Date.now() - started.startedAt - 60_000)).toBeLessThan(2000);
  // Both times are shifted alike, so the phone's error cancels out of the difference.
  expect(started.offsetMs).toBe(5000);
  const voiceConnectedAt = Date.now();
  // With no answer recorded, the phone's own note of the time is used as it is; converting it
  // would shift it by two hours.
  expect(callClockTiming({ createdAt, voiceConnectedAt }).startedAt).toBe(voiceConnectedAt);
});
