/*
 * Tests how redirect tests settle when starts, reads and failures arrive in awkward orders.
 * Requests stay open until a test answers or fails them by index, and fake timers move the polling
 * along, so each case spells out one exact order of events.
 */
import { setPhoneAhead } from '@/platform/serviceClock.fixture';
import type { RedirectedNumber, RedirectTestView } from '@/domain';
import { createRedirectTests, currentTests } from './redirectTests';

const number = '+14155550121';

beforeEach(() => void jest.useFakeTimers());
afterEach(() => void jest.useRealTimers());

const failure = (fields: object) => Object.assign(new Error('Failed'), fields);
/**
 * The async form also lets waiting promise callbacks run, so a pass of 0 ms is enough for an
 * answer to take effect.
 */
const pass = (ms = 0) => jest.advanceTimersByTimeAsync(ms);

/** A test has been started, and the service answers each request only when it is told to. */
function started() {
  const requests = () => {
    const open: { answer(view: RedirectTestView): void; fail(error: Error): void }[] = [];
    const ask = () => new Promise<RedirectTestView>((answer, fail) => open.push({ answer, fail }));
    return { open, ask };
  };
  const [starts, reads] = [requests(), requests()];
  const tests = createRedirectTests({
    scopeKey: 'personal',
    lineId: 'line',
    actions: {
      startRedirectTest: starts.ask,
      getRedirectTest: reads.ask,
      cancelRedirectTest: jest.fn(),
    },
  });
  // A failed start rejects after updating the store. The rejection is swallowed here because the
  // tests look at the store.
  const start = () => void tests.start(number, { condition: 'busy' }, []).catch(() => {});
  start();
  const shown = () => tests.store.get().views[number]!;
  // Answers are built without the condition, so a 'busy' seen after one shows that it was kept
  // from the start.
  const { condition: _asked, ...placeholder } = shown();
  const stop = tests.poll([[number, placeholder.id]]);
  const as = (status: RedirectTestView['status']) => ({ ...placeholder, status });
  return { tests, start, shown, stop, as, starts: starts.open, reads: reads.open };
}

// A 409 or an unsent request proves that no test began. A 503 or a bare error leaves that open, so
// the test goes on as running.
test.each([
  [{ status: 409 }, 'failed'],
  [{ unsent: true }, 'failed'],
  [{ status: 503 }, 'running'],
  [{}, 'running'],
])('a start that fails with %j leaves the test %s', async (fields, status) => {
  const { starts, shown } = started();
  starts[0]!.fail(failure(fields));
  await pass();
  expect(shown().status).toBe(status);
});

// The first read was asked before the start failed, so its 404 proves nothing, and the 500 says
// nothing about the test. The third read was asked afterwards, and its 404 ends the test.
test('a lost start is over only when a read made after it finds no test', async () => {
  const { starts, reads, shown } = started();
  starts[0]!.fail(failure({}));
  await pass();
  reads[0]!.fail(failure({ status: 404 }));
  await pass(1500);
  reads[1]!.fail(failure({ status: 500 }));
  await pass(1500);
  expect(shown().status).toBe('running');
  reads[2]!.fail(failure({ status: 404 }));
  await pass();
  expect(shown()).toMatchObject({ status: 'failed', reason: 'transport', condition: 'busy' });
});

// The 5000 ms without an answer bring no second read, since the pause begins only after an answer.
// An answer that arrives after stop is ignored, so 'working' never shows.
test('two presses start one test, which is asked about 1500 ms after each answer', async () => {
  const { start, starts, reads, stop, shown, as } = started();
  start();
  await pass(5000);
  reads[0]!.answer(as('running'));
  await pass(1499);
  expect([starts.length, reads.length]).toEqual([1, 1]);
  await pass(1);
  stop();
  reads[1]!.answer(as('working'));
  await pass(5000);
  expect([reads.length, shown().status]).toEqual([2, 'running']);
});

// The read tells of the end while the start is still waiting, so the start's late 'running' must
// be dropped.
test('a slow answer brings no ended test back to life', async () => {
  const { starts, reads, shown, as } = started();
  reads[0]!.answer(as('working'));
  await pass();
  starts[0]!.answer(as('running'));
  await pass();
  expect(shown()).toMatchObject({ status: 'working', condition: 'busy' });
});

test('a test made elsewhere since takes the place of the one seen here', async () => {
  const { tests, starts, as } = started();
  const current = (test: RedirectTestView) => {
    const source: RedirectedNumber = {
      lineId: 'line',
      number,
      label: '',
      addedAt: 0,
      learned: false,
      forwardTypes: [],
      test,
    };
    return currentTests([source], tests.store.get())[number];
  };
  starts[0]!.answer(as('answered'));
  await pass();
  // With the same id, the ending seen here wins over the line's older 'running'.
  expect(current(as('running'))?.status).toBe('answered');
  expect(current({ ...as('working'), id: 'elsewhere' })?.id).toBe('elsewhere');
});

test('a started test carries the service’s time, whatever the phone’s clock shows', () => {
  const serviceTime = setPhoneAhead(3_600_000);
  expect(Math.abs(started().shown().startedAt - serviceTime)).toBeLessThan(1000);
});
