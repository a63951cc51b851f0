/*
 * Runs the console wrapper on a fake console with a hand-set clock, and compares what reaches the
 * original methods with what reaches the sink. The two must differ: arguments go to the console
 * whole, while the sink gets only a level and a count.
 */
import { installNativeConsoleDiagnostics } from './consoleDiagnostics';

function wrappedConsole() {
  const written = {
    debug: jest.fn(),
    info: jest.fn(),
    log: jest.fn(),
    warn: jest.fn(),
    error: jest.fn(),
  };
  // Installing replaces the methods on the object it is given. The copy takes the wrappers, so
  // `written` still holds the bare mocks.
  const console = { ...written };
  const sink = jest.fn();
  const time = { now: 0 };
  installNativeConsoleDiagnostics(console, sink, () => time.now);
  return { console, sink, time, written };
}

test('the sink hears that something was written, never what', () => {
  const { console, sink, written } = wrappedConsole();
  console.log('Priya', '+14155550134', { text: 'hello' });
  console.warn();
  expect(written.log).toHaveBeenCalledWith('Priya', '+14155550134', { text: 'hello' });
  expect(sink.mock.calls).toEqual([
    ['info', { argument_count: 3, level: 'log' }],
    ['warn', { argument_count: 0, level: 'warn' }],
  ]);
});

test('failed deliveries of telemetry are told once a minute, and not to telemetry', () => {
  const { console, sink, time, written } = wrappedConsole();
  const failure = Object.assign(new Error(), { name: 'PostHogFetchNetworkError' });
  for (let times = 0; times < 5; times += 1) console.error('Error while flushing PostHog', failure);
  time.now = 60_000;
  console.error('Error while flushing PostHog: message=x, response body=y', failure);
  const notice = (count: number) => [
    'VIZEZ_TELEMETRY_DELIVERY_UNAVAILABLE',
    { error_kind: 'PostHogFetchNetworkError', failure_count: count },
  ];
  // The first failure is told at time 0 and the next four only counted. At 60 000 ms the minute
  // has just passed, so the sixth is told with the running total, 6, not the number since the last
  // notice.
  expect(written.info.mock.calls).toEqual([notice(1), notice(6)]);
  expect(written.error).not.toHaveBeenCalled();
  expect(sink).not.toHaveBeenCalled();
});

test('an error that only sounds like a failed delivery is an ordinary one', () => {
  const { console, sink, written } = wrappedConsole();
  // The text matches, but the error's name is plain `Error`. Both must fit before a failure is
  // held back from the sink.
  console.error('Error while flushing PostHog', new Error('x'));
  expect(written.error).toHaveBeenCalledTimes(1);
  expect(sink).toHaveBeenCalledTimes(1);
});
