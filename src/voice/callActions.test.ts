/*
 * Runs the call actions with the request functions of the api mocked, but with real pending
 * commands and a real call tracker. Each test builds a phone with phoneWith, queues answers in
 * `service`, calls an action, and then reads the sent bodies or the tracker's active call. Request
 * ids are counted per phone, so a repeated id shows that an action was taken for the same command,
 * and a new one that the earlier command was closed.
 */
import { request } from '@/api';
import { createPendingCommands } from '@/data';
import type { LiveCallRecord, SyncedCall } from '@/domain';
import { exampleCall } from '@/domain/calls/callRecord.fixture';
import { NetworkFailure } from '@/platform/networkFailure';
import { withAnswer } from './answeredCall';
import { callActions } from './callActions';
import type { CallActionContext } from './context';
import { createCallTracking } from './tracking/voiceCallTracker';

jest.mock('@/api', () => {
  const send = jest.fn();
  const api = jest.requireActual('@/api');
  return {
    ...api,
    request: send,
    requestSchema: (path: string, _: unknown, body: object) => send(path, body),
  };
});

const service = jest.mocked(request);
const bodies = () => service.mock.calls.map(([, body]) => body as { requestId: string });
const BRIEF = 'Ask when they open.';

// A reset also removes queued answers and lasting implementations, which would otherwise reach
// into the next test.
beforeEach(() => service.mockReset());

/**
 * Builds the actions over a small context, in which `more` replaces whatever a test cares about.
 * The tracker and its setter are handed back too, so that a test can change the shown call while
 * an action waits.
 */
function phoneWith(more: Partial<CallActionContext> = {}) {
  const { tracker, setActiveCall } = createCallTracking(jest.fn());
  let ids = 0;
  const context: CallActionContext = {
    accountId: 'maya',
    currentAccountId: { current: 'maya' },
    requireConnection() {},
    pending: createPendingCommands(() => `request-${++ids}`),
    notices: { callEndUnconfirmed() {}, callEndConfirmed() {} },
    setError() {},
    data: { calls: [], lines: [{ id: 'line-1', voice: true, country: 'US' }] as never },
    selectedLineId: 'line-1',
    activeCall: null,
    visibleActiveCall: null,
    speaker: false,
    setSpeaker() {},
    tracker,
    setActiveCall,
    readWorkspace: async () => ({ calls: [] }),
    // The read after a command fails unless a test replaces it, so an action that made its outcome
    // depend on this read would fail here.
    refresh: () => Promise.reject(new Error('unreachable')),
    // Merges as the app's own helper does: an answer about another call leaves the shown one as it
    // is, and with no shown call there is nothing to change.
    showCall: (id, answer) => setActiveCall((shown) => shown && withAnswer(shown, id, answer)),
    ...more,
  };
  return { ...callActions(context), tracker, setActiveCall };
}

// The number is typed in its national form and must leave in international form, with the country
// code added: (202) 555-0119 becomes +12025550119.
test('a placed call stands although the read after it fails', async () => {
  service.mockResolvedValue({ id: 'a', status: 'ringing' });
  const placed = await phoneWith().placeCall('(202) 555-0119', BRIEF, false, false);
  expect(placed).toEqual({ callId: 'a' });
  expect(bodies()).toEqual([
    {
      requestId: 'request-1',
      lineId: 'line-1',
      destination: '+12025550119',
      objective: BRIEF,
      maxDurationMinutes: 60,
      capture: false,
      recordAudio: false,
      recordingPolicy: 1,
    },
  ]);
});

// The second row names a line that the context does not have. Besides the sentence, the absence of
// a request matters, since a refusal after sending could leave a call behind.
test.each([
  ['911', 'line-1', 'for an emergency call'],
  ['+12025550119', 'line-2', 'Choose an active voice line'],
])('a call to %s from %s is refused before anything is sent', async (number, lineId, sentence) => {
  const placing = phoneWith().placeCall(number, BRIEF, true, undefined, lineId);
  await expect(placing).rejects.toThrow(sentence);
  expect(service).not.toHaveBeenCalled();
});

type Phone = ReturnType<typeof phoneWith>;

/**
 * Each command repeats exactly the same input, because the same words to the same call are what
 * let a retry find its pending command.
 */
const commands: [string, (phone: Phone) => Promise<unknown>][] = [
  ['call', (phone) => phone.placeCall('+12025550119', BRIEF)],
  ['reply', (phone) => phone.sendAssistantReply('a', 'Take a message')],
];

test.each(commands)('a %s whose answer was lost is asked after at once', async (_, send) => {
  service.mockRejectedValueOnce(new NetworkFailure());
  service.mockResolvedValueOnce({ id: 'a', status: 'ringing' });
  await send(phoneWith());
  // Comparing with the first body twice checks two things: exactly two requests left, and the
  // second carried the same id.
  expect(bodies()).toEqual([bodies()[0], bodies()[0]]);
});

// For a reply, the 503 and "uncertain" both leave the command pending, so tries two and three
// reuse id 1. "failed" is a known outcome that completes the command although it throws, so the
// fourth try gets id 2.
test.each(commands)('a %s keeps its request id until its outcome is known', async (_, send) => {
  const phone = phoneWith();
  service.mockRejectedValueOnce(Object.assign(new Error('Busy'), { status: 503 }));
  for (const status of ['uncertain', 'failed']) service.mockResolvedValueOnce({ id: 'a', status });
  for (let tries = 0; tries < 3; tries++) await expect(send(phone)).rejects.toThrow();
  service.mockResolvedValueOnce({ id: 'b', status: 'ringing' });
  await send(phone);
  expect(bodies().map(({ requestId }) => requestId.at(-1))).toEqual(['1', '1', '1', '2']);
});

test('a reply whose answer was lost is said again once the talk has gone on', async () => {
  const transcriptSegments: LiveCallRecord['transcriptSegments'] = [];
  const data = { calls: [exampleCall({ id: 'a', transcriptSegments })], lines: [] };
  const phone = phoneWith({ data });
  service.mockRejectedValue(Object.assign(new Error('Gateway time-out'), { status: 504 }));
  // The first try is sent after one turn. The turns since then are none, then remote, then remote
  // and assistant, which all keep id 1. With the fourth turn the other side has spoken after the
  // assistant, so id 2 begins, counted from four turns. The fifth adds only an assistant turn and
  // keeps id 2.
  for (const speaker of ['remote', 'remote', 'assistant', 'remote', 'assistant'] as const) {
    transcriptSegments.push({ id: `${transcriptSegments.length}`, speaker, text: 'So.' });
    await expect(phone.sendAssistantReply('a', 'Yes')).rejects.toThrow();
  }
  expect(bodies().map(({ requestId }) => requestId.at(-1))).toEqual(['1', '1', '1', '2', '2']);
});

test('an assistant’s call that is placed again before its record has come is one call', async () => {
  let bringRecord = () => {};
  const record = new Promise<void>((resolve) => (bringRecord = resolve));
  const refresh = jest.fn(() => record);
  const phone = phoneWith({ refresh });
  service.mockImplementation(async () => ({ id: bodies().at(-1)?.requestId, status: 'ringing' }));
  const first = phone.placeCall('+12025550119', BRIEF);
  // Waits until the first placing has its answer and is reading the workspace. Placing again
  // earlier would test a different moment, before the answer.
  while (refresh.mock.calls.length === 0) await new Promise(setImmediate);
  const again = phone.placeCall('+12025550119', BRIEF);
  bringRecord();
  const placed = { callId: 'request-1' };
  expect(await Promise.all([first, again])).toEqual([placed, placed]);
  expect(bodies()).toHaveLength(1);
});

// No request gets an answer, so the outcome can come only from the workspace, where a call with
// the request's id has already ended as busy.
test('a call that was over before it could be told is placed once, and told as over', async () => {
  const busy = exampleCall({ id: 'request-1', status: 'busy' });
  const phone = phoneWith({ readWorkspace: async () => ({ calls: [busy] }) });
  service.mockRejectedValue(new NetworkFailure());
  const placed = await phone.placeCall('+12025550119', BRIEF);
  expect(placed).toEqual({ callId: 'request-1', over: true });
});

test.each([
  ['the same call, which is over', BRIEF, { callId: 'request-1', over: true }],
  ['another call for another task', 'Book a table.', { callId: 'request-2' }],
])('after one that came late though told as never sent, it is %s', async (_, brief, placed) => {
  const data = { calls: [] as SyncedCall[], lines: [{ id: 'line-1', voice: true }] as never };
  const phone = phoneWith({ data });
  service.mockRejectedValue(new NetworkFailure());
  await expect(phone.placeCall('+12025550119', BRIEF)).rejects.toThrow('The connection broke');
  data.calls.push(exampleCall({ id: 'request-1', status: 'completed' }));
  // From here on the service answers a known request id with the record it has, and any other id
  // with a new ringing call. The same brief therefore finds the completed call, while another
  // brief gets request-2.
  service.mockImplementation(async (_path, body) => {
    const { requestId: id } = body as { requestId: string };
    return data.calls.find((call) => call.id === id) ?? { id, status: 'ringing' };
  });
  expect(await phone.placeCall('+12025550119', brief)).toEqual(placed);
});

test('the assistant is shown only on the call that it was added to', async () => {
  const asked = exampleCall({ id: 'a', status: 'in-progress' });
  const next = { ...asked, id: 'b' };
  const phone = phoneWith({ visibleActiveCall: asked, refresh: async () => {} });
  service.mockResolvedValue({ assistantJoined: true });
  const adding = phone.addAssistant();
  // The shown call changes while the answer about call a is still awaited. The answer must not
  // mark call b as having the assistant.
  phone.setActiveCall(next);
  await adding;
  expect(phone.tracker.activeCall()).toEqual(next);

  phone.setActiveCall(asked);
  await phone.addAssistant();
  expect(phone.tracker.activeCall()).toMatchObject({ id: 'a', assistantJoined: true });
});

// The answer to the second row is the record of call b, so its participation says nothing about a,
// which must stay as it was.
test.each([
  ['a', 'assistant_active'],
  ['b', 'owner_requested'],
])('"Not now" on call a, answered with the record of %s, shows a as %s', async (id, shown) => {
  const asked = exampleCall({ id: 'a', status: 'in-progress', participation: 'owner_requested' });
  const phone = phoneWith({ refresh: async () => {} });
  phone.setActiveCall(asked);
  service.mockResolvedValue({ ...asked, id, participation: 'assistant_active' });
  await phone.respondCallJoin('a', 'request', 'handle', 1);
  expect(phone.tracker.activeCall()).toMatchObject({ id: 'a', participation: shown });
});

test('what the service did to a call stands although the read after it fails', async () => {
  service.mockResolvedValue({ id: 'a' });
  const phone = phoneWith({ visibleActiveCall: exampleCall({ id: 'a' }) });
  await expect(phone.requestOwnerTakeover('a')).resolves.toEqual({ id: 'a' });
  await expect(phone.addAssistant()).resolves.toBeUndefined();
  await expect(phone.setCallRecording('a', true)).resolves.toBeUndefined();
  // One request for each of the three actions: the failed read must not make any of them send
  // again.
  expect(service).toHaveBeenCalledTimes(3);
});

test('nothing done to a call is sent for an account that took the place of its own', async () => {
  const currentAccountId = { current: 'maya' };
  const phone = phoneWith({ currentAccountId, visibleActiveCall: exampleCall({ id: 'a' }) });
  // Switches the account and then runs the guard, as happens when the account changes just before
  // a request leaves. The context keeps "maya" as its own account, so the guard finds "noah" and
  // throws.
  service.mockImplementation(async (_path, _body, _signal, guard) => {
    currentAccountId.current = 'noah';
    guard?.();
  });
  await expect(phone.addAssistant()).rejects.toThrow('Your account changed.');
  currentAccountId.current = 'maya';
  await expect(phone.setCallRecording('a', true)).rejects.toThrow('Your account changed.');
});
