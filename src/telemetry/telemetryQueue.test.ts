/*
 * Drives the telemetry queue with a client that records its calls and a scheduler cranked by hand,
 * and checks what arrives, in which order and under which account. Nothing the queue schedules
 * happens until a test awaits run, so calls made before that pile up as a backlog. The load is
 * itself a scheduled step, which is why start needs a run before the client exists. The last test
 * uses the real timer and a load that rejects instead.
 */
import { createVizezTelemetry, type TelemetryClient } from './telemetryQueue';

/** A client that writes down what it is told, and loads when the test says so. */
function recordedTelemetry() {
  const sent: unknown[] = [];
  const client: TelemetryClient = {
    capture: (event, properties) => sent.push([event, properties]),
    identify: (owner, qa) => sent.push(['identify', owner, ...(qa ? ['qa'] : [])]),
    reset: () => sent.push('reset'),
    captureException: (error) => sent.push(['exception', error]),
    context: () => ({ distinctId: 'a', sessionId: 'b' }),
  };
  const waiting: (() => void)[] = [];
  const telemetry = createVizezTelemetry(
    async () => client,
    (callback) => waiting.push(callback),
  );
  // Taking the callbacks out first leaves anything they schedule in turn for the next run. The
  // awaits let the promise from load settle, so that the client is stored and the backlog drained
  // before the test goes on.
  const run = async () => {
    for (const callback of waiting.splice(0)) callback();
    await Promise.resolve();
    await Promise.resolve();
  };
  return { client, run, sent, telemetry };
}

/**
 * What the queue adds to an event whose account is no longer the one applied to the client when
 * the event is sent.
 */
const of = (owner: string) => ({ distinct_id: owner, $session_id: '', $window_id: '' });

test('what waited for the client goes out in order, each under its own account', async () => {
  const { run, sent, telemetry } = recordedTelemetry();
  telemetry.capture('x');
  telemetry.identify('A');
  telemetry.capture('y', { step: 'one' });
  telemetry.identify('B');
  telemetry.capture('z');
  telemetry.start();
  // The second start has to be harmless: a flag set by the first makes it return before it
  // schedules another load.
  telemetry.start();
  await run();
  // The first event carries no account because nobody was signed in when it happened. Identifying
  // A needs no reset, as the client had no person yet; going from A to B resets first.
  expect(sent).toEqual([
    ['x', {}],
    ['identify', 'A'],
    ['y', { step: 'one' }],
    'reset',
    ['identify', 'B'],
    ['z', {}],
  ]);
});

test('signing out leaves nobody identified; the same account again changes nothing', async () => {
  const { run, sent, telemetry } = recordedTelemetry();
  telemetry.start();
  await run();
  // Of these four changes only two reach the client. Null equals the initial state, the second A
  // equals the first, and the final null is a reset with no identify after it.
  telemetry.identify(null);
  telemetry.identify('A');
  telemetry.identify('A');
  telemetry.identify(null);
  await run();
  expect(sent).toEqual([['identify', 'A'], 'reset']);
});

test('an operation is filed under the account that began it, and ends once', async () => {
  const { run, sent, telemetry } = recordedTelemetry();
  telemetry.start();
  // Begun while nobody is signed in. An owner of null never counts as departed, so its end carries
  // no account properties even though B is applied by then.
  const anonymous = telemetry.begin('sign_in_code');
  telemetry.identify('A');
  const finish = telemetry.begin('place_call');
  await run();
  telemetry.identify('B');
  await run();
  // Forgets the started events and the account changes, so that only the two endings are compared.
  sent.length = 0;
  finish(Object.assign(new Error('No.'), { status: 503 }));
  finish();
  anonymous();
  await run();
  const duration = { duration_ms: expect.any(Number) };
  expect(sent).toEqual([
    [
      'vizez_operation_finished',
      {
        operation: 'place_call',
        outcome: 'failure',
        error_kind: 'http_5xx',
        ...duration,
        ...of('A'),
      },
    ],
    ['vizez_operation_finished', { operation: 'sign_in_code', outcome: 'success', ...duration }],
  ]);
});

// The columns are the error, the outcome and the error kind. The last row shows that a plain Error
// counts as 'error', so its message, which here holds a name, is not what gets reported as the
// kind.
test.each([
  [{ code: 'refused' }, 'refused', 'refused'],
  [Object.assign(new Error(), { name: 'AbortError' }), 'cancelled', 'AbortError'],
  [new TypeError('x'), 'failure', 'TypeError'],
  [new Error('Priya is busy'), 'failure', 'error'],
])('an operation that ends with %p counts as %s, %s', async (error, outcome, kind) => {
  const { run, sent, telemetry } = recordedTelemetry();
  telemetry.begin('end_call')(error);
  telemetry.start();
  await run();
  // The first entry is the started event; both were queued before the client was loaded.
  expect(sent[1]).toEqual([
    'vizez_operation_finished',
    expect.objectContaining({ outcome, error_kind: kind }),
  ]);
});

test('a test account stays one, and its events say so', async () => {
  const { run, sent, telemetry } = recordedTelemetry();
  telemetry.identify('A', true);
  // Leaving out the flag doesn't take it back: the queue keeps test accounts in a set and only
  // adds to it.
  telemetry.identify('A');
  telemetry.capture('x');
  telemetry.start();
  await run();
  expect(sent).toEqual([
    ['identify', 'A', 'qa'],
    ['x', { environment: 'qa', qa_account: true }],
  ]);
});

test('a full queue gives up its oldest event before any change of account', async () => {
  const { run, sent, telemetry } = recordedTelemetry();
  telemetry.identify('A');
  // The account change takes one of the 64 places, so events 0 to 62 fill the queue. Event 63 then
  // pushes out event 0, the oldest entry that isn't an account change.
  for (let event = 0; event < 64; event += 1) telemetry.capture(`event ${event}`);
  telemetry.start();
  await run();
  expect(sent).toHaveLength(64);
  expect(sent.slice(0, 2)).toEqual([
    ['identify', 'A'],
    ['event 1', {}],
  ]);
});

test('a client that fails at one event still gets the next', async () => {
  const { client, run, sent, telemetry } = recordedTelemetry();
  telemetry.start();
  await run();
  // Replaced only after loading, so the failure strikes while the queue drains. Each entry is sent
  // in its own try, and context has one too.
  client.captureException = () => {
    throw new Error('full');
  };
  client.context = client.captureException as never;
  telemetry.exception(new Error('x'));
  telemetry.capture('y');
  await run();
  expect(sent).toEqual([['y', {}]]);
  expect(telemetry.context()).toBeUndefined();
});

test('without a client everything can still be called', async () => {
  const telemetry = createVizezTelemetry(() => Promise.reject(new Error('offline')));
  telemetry.exception(new Error('x'));
  // Reporting an exception starts the load by itself. The pause lets the timer fire and the
  // rejection empty the queue; what is captured afterwards is held up to the limit and never
  // scheduled.
  await new Promise((resolve) => setTimeout(resolve, 5));
  for (let event = 0; event < 100; event += 1) telemetry.capture('x');
  telemetry.begin('end_call')();
  expect(telemetry.context()).toBeUndefined();
});
