/*
 * Drives the watcher with events on a bare EventTarget, to check how many reports get through when
 * errors repeat or differ.
 */
import { watchStartupErrors } from './startupErrors';

function throwOn(page: EventTarget, error: unknown) {
  page.dispatchEvent(Object.assign(new Event('error'), { error }));
}

/**
 * The place in the stack decides the kind, so two errors with the same words count as different
 * when their places differ.
 */
const errorAt = (place: string) =>
  Object.assign(new Error('words'), { stack: `Error: words\n    at ${place}` });

afterEach(() => jest.useRealTimers());

test('an error that repeats is reported ten times, and again after a while', () => {
  jest.useFakeTimers();
  const page = new EventTarget();
  const report = jest.fn();
  const end = watchStartupErrors(report, page);
  const error = errorAt('draw (index.bundle:1:1)');
  for (let times = 0; times < 30; times += 1) throwOn(page, error);
  expect(report).toHaveBeenCalledTimes(10);
  // Ten seconds is exactly when an allowance fills up again. The rejection carries the same error,
  // so it counts towards the same kind.
  jest.advanceTimersByTime(10_000);
  page.dispatchEvent(Object.assign(new Event('unhandledrejection'), { reason: error }));
  expect(report).toHaveBeenCalledTimes(11);
  end();
  throwOn(page, error);
  expect(report).toHaveBeenCalledTimes(11);
});

test('of many different errors at once only the first few are reported', () => {
  const page = new EventTarget();
  const report = jest.fn();
  watchStartupErrors(report, page);
  // Each column makes a new kind, and five new kinds are let in per ten seconds, hence 5 reports
  // out of 30.
  for (let place = 0; place < 30; place += 1)
    throwOn(page, errorAt(`draw (index.bundle:1:${place})`));
  expect(report).toHaveBeenCalledTimes(5);
});
