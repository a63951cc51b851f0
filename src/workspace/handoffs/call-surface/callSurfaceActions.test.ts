/*
 * Runs the subscription and the handler together against a simulated phone, then compares how many
 * actions ran with how many taps the phone still keeps. begin sets up a call that can be joined,
 * and tests override single fields to make it refuse. The judge reads one mutable phone object, so
 * a test can change the phone between a tap and its next try. Both counts matter: a dropped tap
 * must leave no pending entry, and a waiting one must leave exactly one.
 */
import { setPhoneAhead } from '@/platform/serviceClock.fixture';
import type { CallSurfacePayload } from '@/native';
import { createSimulatedPhone } from '@/platform/simulated/phone';
import { record, type CallFields } from '@/presentation/records.fixture';
import { createCallSurfaceActionHandler, type ActionPhone } from './callSurfaceActionHandler';
import { subscribeCallSurfaceActions } from './subscribeCallSurfaceActions';

const card = { callId: 'call-1', requestId: 'request' } as CallSurfacePayload;
/**
 * setImmediate comes after the queued promise callbacks and those they queue in turn, so a chain
 * of awaits can run to its end.
 */
const turn = () => new Promise(setImmediate);

/**
 * The offer has no end by default, and its revision of 3 is what the join is expected to pass on.
 * Later spreads win, so fields can replace even the whole assistance.
 */
function asking(request: object = {}, fields: CallFields = {}): Pick<ActionPhone, 'calls'> {
  const offer = { id: 'request', actor: 'owner', status: 'offered', until: Infinity, ...request };
  const assistance = {
    phase: 'inviting',
    revision: 3,
    requests: [offer],
  } as CallFields['assistance'];
  const assistant = { assistantJoined: true, assistantStatus: 'active' } as const;
  return { calls: [record({ status: 'in-progress', ...assistant, assistance, ...fields })] };
}

function begin(fields: Partial<ActionPhone> = {}) {
  const device = createSimulatedPhone();
  // One mock stands for all three actions, so running the wrong one would be counted as well.
  const run = jest.fn();
  const phone: ActionPhone = {
    account: { id: 'maya' },
    callSurfaceScope: 'personal',
    workspaceActivation: { isCurrent: () => true },
    connected: true,
    dataProvenance: 'network',
    callParticipantId: 'owner',
    respondCallJoin: run,
    requestOwnerTakeover: run,
    sendAssistantReply: run,
    ...asking(),
    ...fields,
  };
  // Made once per begin, so a second subscription shares the scopes of the first.
  const judge = createCallSurfaceActionHandler();
  const subscribe = () =>
    subscribeCallSurfaceActions(device.module, (tap) => judge(tap, () => phone));
  async function outcome() {
    await turn();
    const pending = await device.module.getPendingCallSurfaceActions();
    return { runs: run.mock.calls.length, pending: pending.length };
  }
  return { device, phone, run, subscribe, outcome };
}

// Takes back the Date.now of the ten-minute case, which would otherwise make later taps look old.
afterEach(() => jest.restoreAllMocks());

test.each([
  ['notNow', ['call-1', 'request', 'handle', 3, expect.any(Function)]],
  ['reply:1', ['call-1', 'Call back later']],
])('"%s" runs once, however often it is delivered', async (action, given) => {
  const { device, run, subscribe, outcome } = begin();
  // Tapped before anyone listens, so the tap comes from the pending list. The second subscription
  // reads that list too, and only the attempts kept per module stop a second run.
  device.tapCard(action, card);
  subscribe().replay();
  subscribe();
  expect(await outcome()).toEqual({ runs: 1, pending: 0 });
  expect(run.mock.calls).toEqual([given]);
});

// The first five rows each spoil one thing about a call that could be joined or answered. The last
// two leave the call alone and tap something for which there is no command.
test.each<[string, string, Partial<ActionPhone>]>([
  ['another member’s request', 'join', asking({ actor: 'jonas' })],
  ['a request that has run out', 'join', asking({ until: 1 })],
  ['a call that has ended', 'join', asking({}, { status: 'completed' })],
  ['a call that the owner is on', 'reply:0', asking({}, { participation: 'owner_active' })],
  ['a call that is being taken over', 'takeover', asking({}, { takeover: {} } as CallFields)],
  ['what the phone does itself', 'sendToAssistant', {}],
  ['a button that no card has', 'explode', {}],
])('a tap for %s is dropped', async (_, action, fields) => {
  const { device, subscribe, outcome } = begin(fields);
  subscribe();
  device.tapCard(action, card);
  expect(await outcome()).toEqual({ runs: 0, pending: 0 });
});

test('a phone whose clock is two hours ahead can join', async () => {
  // The offer has one hour left, less than the two hours the phone is ahead, so comparing it with
  // the phone's own clock would find it over.
  const until = setPhoneAhead(7_200_000) + 3_600_000;
  const { device, subscribe, outcome } = begin(asking({ until }));
  subscribe();
  device.tapCard('join', card);
  expect(await outcome()).toEqual({ runs: 1, pending: 0 });
});

// The 601,000 ms are ten minutes and one second, just past the limit. The middle row changes only
// the workspace, which is enough to lose the scope kept at the first judgement.
test.each<[string, (phone: ActionPhone) => unknown, number]>([
  ['runs once the data is fresh', () => {}, 1],
  ['is dropped in another account', (phone) => (phone.callSurfaceScope = 'family'), 0],
  [
    'is dropped after ten minutes',
    () => jest.spyOn(Date, 'now').mockReturnValue(new Date().getTime() + 601_000),
    0,
  ],
])('a tap that had to wait %s', async (_, meanwhile, runs) => {
  // Cached data makes the first judgement deferred: nothing runs and the tap stays pending.
  const { device, phone, subscribe, outcome } = begin({ dataProvenance: 'cache' });
  const { replay } = subscribe();
  device.tapCard('join', card);
  expect(await outcome()).toEqual({ runs: 0, pending: 1 });
  meanwhile(phone);
  phone.dataProvenance = 'network';
  // Changing the phone object wakes nothing by itself here; replay has the waiting tap judged
  // again.
  replay();
  expect(await outcome()).toEqual({ runs, pending: 0 });
});

test('a tap that can’t be acknowledged waits for the next try', async () => {
  const { device, subscribe, outcome } = begin();
  const { replay } = subscribe();
  // Lets the first read of the pending list finish, so that the tap arrives through the listener
  // alone and gets no extra try.
  await turn();
  // The acknowledgement comes before the action, so when it fails the action must not have run.
  device.failNext('acknowledgeCallSurfaceAction');
  device.tapCard('join', card);
  expect(await outcome()).toEqual({ runs: 0, pending: 1 });
  replay();
  expect(await outcome()).toEqual({ runs: 1, pending: 0 });
});

test('a join goes on once its request is taken, but not once its call is over', async () => {
  const { device, phone, run, subscribe } = begin();
  subscribe();
  device.tapCard('join', card);
  await turn();
  // The fifth argument of respondCallJoin. It still works after the mock has returned, because it
  // holds the tap's scope itself.
  const guard = run.mock.calls[0][4];
  // An active request can no longer be answered, so 'dispatch' fails. Any other stage looks only
  // at whether the call goes on.
  Object.assign(phone, asking({ status: 'active' }));
  expect(() => guard('dispatch')).toThrow('Native call action is no longer available.');
  expect(() => guard('media')).not.toThrow();
  Object.assign(phone, asking({}, { status: 'completed' }));
  expect(() => guard('media')).toThrow('Native call action is no longer available.');
});
