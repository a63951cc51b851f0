/*
 * Drives the whole request path against a sandboxed service: session, call permission, deadline,
 * failures and the update notice. One service and one signed-in session are set up for all tests,
 * so their order can matter, and what a test counts is what reached the service. A test first lays
 * down faults for a path, then sends requests that use them up in turn, and last looks at the
 * outcome and the counts.
 */
import { setImmediate as turnOfTheLoop } from 'node:timers/promises';
import { z } from 'zod';
import type { ResponseFailure } from './responseFailure';
import { startSandboxedApi } from './sandboxedApi.fixture';

let service: Awaited<ReturnType<typeof startSandboxedApi>>;
const sessionEnded = jest.fn();

/**
 * Turns a failure into a plain value to compare. A request that succeeds gives an empty object, so
 * a test that expects a status or a message still fails.
 */
const failureOf = async (request: Promise<unknown>): Promise<Partial<ResponseFailure>> =>
  request.then(
    () => ({}),
    (error) => error,
  );

beforeAll(async () => {
  service = await startSandboxedApi();
  (await import('./sessionUnauthorized')).onSessionUnauthorized(sessionEnded);
  await service.enter(0);
});

beforeEach(() => {
  service.begin();
  sessionEnded.mockClear();
});

afterAll(() => service.close());

test('a request carries the session and is answered with a record, or not at all', async () => {
  const Workspaces = z.object({ workspaces: z.array(z.object({ name: z.string() })) });
  const { workspaces } = await service.api.requestSchema('/v1/workspaces', Workspaces);
  expect(workspaces).not.toHaveLength(0);
  expect(service.reached()[0]!.headers.get('X-Vuvov-Channel-Schema')).toBe('1,2,3,4');
  // The service does answer here, but the record doesn't fit the schema, and `requestSchema`
  // rejects instead of handing it over.
  await expect(
    service.api.requestSchema('/v1/workspaces', z.object({ no: z.string() })),
  ).rejects.toThrow();
});

// The service's own words are used only when `error` is a text. With the number 5 the `code`
// beside it is dropped too, and the sentence is made from the status.
test.each([
  [
    { status: 500, body: { error: 'No.', code: 'no', unsent: true } },
    { message: 'No.', serverMessage: 'No.', code: 'no', unsent: true },
  ],
  [{ status: 502, body: { error: 5, code: 'no' } }, { message: 'Zandle request failed (502).' }],
  [{ status: 401 }, { message: 'Your session has expired. Sign in again.' }],
])('a refusal %j speaks in a whole sentence', async (answer, told) => {
  await service.fault({ path: '/v1/nowhere', ...answer, headers: { 'Retry-After': '30' } });
  // An error's `message` isn't enumerable, so the spread alone would leave it out of the
  // comparison.
  const { message, ...failure } = await failureOf(service.api.request('/v1/nowhere'));
  expect({ message, ...failure }).toEqual({ status: answer.status, retryAfter: '30', ...told });
});

test('a lost answer fails without a status, and nothing is asked twice', async () => {
  await service.fault({ path: '/v1/workspaces', lose: 'after' });
  const failure = await failureOf(service.api.request('/v1/workspaces'));
  expect([failure.name, failure.status, service.times('/v1/workspaces')]).toEqual([
    'TypeError',
    undefined,
    1,
  ]);
});

test.each([
  ['OK', true],
  ['<p>Sign in to this Wi-Fi.</p>', false],
  ['{"ended": tr', false],
])('a command answered with %j has succeeded: %s', async (body, succeeded) => {
  const { connectionLost, request, requestSchema } = service.api;
  const path = '/v1/settings/do-not-disturb';
  // Three requests take this answer: the command, then the two reads below. Only the command may
  // do with words, because `request` allows that when there is a body; `requestSchema` never does,
  // even with one.
  const answer = { path, status: 200, body, times: 3 };
  await service.fault(answer);
  const outcome = await request(path, { enabled: true }).catch((error) => error);
  if (succeeded) expect(outcome).toBeUndefined();
  else expect(connectionLost(outcome)).toBe(true);
  // Where the answer is needed, it is as good as lost.
  const read = [request(path), requestSchema(path, z.unknown(), {})];
  for (const lost of await Promise.all(read.map(failureOf)))
    expect(connectionLost(lost)).toBe(true);
});

test('only what the network has lost is sent again, not what fails by a fault of our own', async () => {
  const { askedAgainWhenLost, request } = service.api;
  const read = () => request('/v1/workspaces');
  await service.fault({ path: '/v1/workspaces', lose: 'after' });
  await askedAgainWhenLost(read);
  // The lost request and its one repeat make two.
  expect(service.times('/v1/workspaces')).toBe(2);
  // The answer arrives, and the `TypeError` comes from reading a field that isn't there. It has
  // the same type as a network failure but isn't taken for one, so the count rises by one, from 2
  // to 3, and not to 4.
  const faulty = () => read().then((answer) => (answer as { no: { such: string } }).no.such);
  await expect(askedAgainWhenLost(faulty)).rejects.toThrow(TypeError);
  expect(service.times('/v1/workspaces')).toBe(3);
});

test('a repeat that is turned away as one too many leaves it open what became of the first', async () => {
  const { askedAgainWhenLost, connectionLost, request } = service.api;
  await service.fault({ path: '/v1/workspaces', lose: 'after' });
  // Used by the repeat, since the first request takes the loss above. The 429 tells nothing about
  // the first request, so the caller gets the first error back.
  await service.fault({ path: '/v1/workspaces', status: 429 });
  const failure = await askedAgainWhenLost(() => request('/v1/workspaces')).catch((error) => error);
  expect(connectionLost(failure)).toBe(true);
});

test('what the caller refuses at the last moment never leaves', async () => {
  const tooLate = new Error('Another account is shown.');
  const refuse = () => {
    throw tooLate;
  };
  // The refusal is the fourth argument, `onDispatch`, which runs after the headers are ready and
  // just before the fetch. `toBe` checks that the very same error comes back.
  await expect(service.api.request('/v1/workspaces', undefined, undefined, refuse)).rejects.toBe(
    tooLate,
  );
  expect(service.reached()).toEqual([]);
});

describe('the permission for call commands', () => {
  // How the command itself ends doesn't matter to these tests, which count how often a permission
  // was fetched for it.
  const command = () => failureOf(service.api.request('/v1/calls/dtmf', {}));
  const issues = () => service.times('/v1/capabilities/calls');

  test('is asked for once, used by all, and renewed shortly before it runs out', async () => {
    await Promise.all([command(), command()]);
    expect(issues()).toBe(1);
    // After 240 seconds the permission still serves. Another 46 make 286, and by then a new one is
    // fetched before the command goes out.
    await service.turn('/clock', { ms: 4 * 60_000 });
    await command();
    expect(issues()).toBe(1);
    await service.turn('/clock', { ms: 46_000 });
    await command();
    expect(issues()).toBe(2);
  });

  test('is dropped by a refusal, which leaves the session alone', async () => {
    await command();
    await service.fault({ path: '/v1/calls/dtmf', status: 401 });
    expect(await command()).toMatchObject({ status: 401 });
    expect(sessionEnded).not.toHaveBeenCalled();
    // Counted after the refusal, so that the difference shows just the one permission fetched to
    // replace the dropped one.
    const before = issues();
    await command();
    expect(issues()).toBe(before + 1);
  });
});

test('a refusal on any other path ends the session', async () => {
  // This path also ends in `/calls/end`, but it needs no call permission, so its 401 can only be
  // about the session.
  await service.fault({ path: '/v1/workspaces/shared/vizez/calls/end', status: 401 });
  await failureOf(service.api.request('/v1/workspaces/shared/vizez/calls/end', { id: 'c' }));
  expect(sessionEnded).toHaveBeenCalledTimes(1);
});

test('a refusal of the last session that comes after a new sign-in does not end the new one', async () => {
  let refuse = () => {};
  const refusal = new Promise<Response>((resolve) => {
    refuse = () => resolve(new Response(null, { status: 401 }));
  });
  const sent = jest.spyOn(globalThis, 'fetch').mockReturnValueOnce(refusal);
  const late = failureOf(service.api.request('/v1/workspaces'));
  // Waits until the request has taken the held refusal. Otherwise a fetch made while signing in
  // could take it, and the request would not belong to the old session.
  while (sent.mock.calls.length === 0) await turnOfTheLoop();
  // Changes the credential version that the request noted at its start. The 401 still reaches its
  // caller, but no longer ends the session.
  await service.enter(1);
  refuse();
  expect(await late).toMatchObject({ status: 401 });
  expect(sessionEnded).not.toHaveBeenCalled();
});

// The status must name the call that was to end. With `c` the time-out becomes a success; with
// `other` it proves nothing, and the time-out is thrown.
test.each([
  [{ callId: 'c', endConfirmed: true }, { ok: true }],
  [{ callId: 'other', endConfirmed: true }, { name: 'TimeoutError' }],
])('an ending that takes too long is asked after: %j', async (status, outcome) => {
  // Only the timers are to jump. `setImmediate` stays real, or the wait for the request to arrive
  // would never get its turn.
  jest.useFakeTimers({
    doNotFake: ['setImmediate', 'nextTick', 'queueMicrotask', 'performance', 'Date'],
  });
  try {
    await service.fault({ path: '/v1/calls/end', delayMs: 60_000 });
    // Answers the status question that follows the time-out. The ending itself takes the fault
    // above, whose 60 seconds outlast the deadline of 55.
    await service.fault({ path: '/v1/calls/end', status: 200, body: status });
    const ended = service.api.request('/v1/calls/end', { id: 'c' }).catch((error) => error);
    while (service.times('/v1/calls/end') === 0) await turnOfTheLoop();
    await jest.advanceTimersByTimeAsync(service.api.REQUEST_DEADLINE_MS);
    expect(await ended).toMatchObject(outcome);
  } finally {
    jest.useRealTimers();
  }
});

test('a stream that opens counts as read, and a refused one asks for an update', async () => {
  await service.fault({
    path: '/v1/sync/events',
    status: 426,
    body: {
      code: 'channel_schema_required',
      error: 'Update Zandle.',
      requiredChannelSchemaVersion: 5,
      updateRequired: true,
    },
  });
  await expect(service.api.request('/v1/sync/events')).rejects.toThrow('Update Zandle.');
  expect(service.api.channelUpdateState.getSnapshot()).toBe('updateRequired');
  // The refused path was remembered, so it is the one read again. The fault is used up, the stream
  // opens with a 200, and with no path left waiting the notice goes.
  await service.api.retryChannelReads(service.api.request);
  expect(service.api.channelUpdateState.getSnapshot()).toBeUndefined();
});

test('a phone whose clock is an hour ahead may call all the same', async () => {
  // By the phone's clock this permission ran out 55 minutes ago: an hour behind, plus five minutes
  // of life. Only the `Date` header shows that it is still good.
  const serviceTime = Date.now() - 3_600_000;
  await service.fault({
    path: '/v1/capabilities/calls',
    status: 200,
    body: { token: 'given', expiresAt: serviceTime + 300_000 },
    headers: { Date: new Date(serviceTime).toUTCString() },
  });
  // Without this, a permission left from an earlier test could be sent in place of `given`.
  (await import('./callCapability')).invalidateCallCapability();
  await failureOf(service.api.request('/v1/calls/end', { id: 'call' }));
  const sent = service.reached().find(({ path }) => path === '/v1/calls/end');
  expect(sent?.headers.get('X-Vuvov-Call-Capability')).toBe('given');
});
