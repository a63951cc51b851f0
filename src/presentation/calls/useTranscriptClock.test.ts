/*
 * Runs the hook on a phone whose clock is far off, and checks through `transcriptExpired` which
 * transcripts count as gone at the time it returns. One transcript has a minute left by the
 * service's time, the other ended a minute ago.
 */
import { dayMs } from '@/domain';
import { noteServiceTime } from '@/platform/serviceClock';
import { act, renderHook } from '@/state/renderHook.fixture';
import { record } from '../records.fixture';
import { transcriptExpired } from './transcriptExpiry';
import { useTranscriptClock } from './useTranscriptClock';

beforeAll(() => Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true }));
afterEach(() => jest.useRealTimers());

test.each([-400, 400])('a phone whose clock is %d days off is put right by the service', (days) => {
  const service = Date.UTC(2026, 2, 4, 12);
  jest.useFakeTimers({ now: service + days * dayMs });
  const kept = record({ transcriptExpiresAt: service + 60_000 });
  const gone = record({ transcriptExpiresAt: service - 60_000 });
  const calls = [kept, gone];
  const clock = renderHook(useTranscriptClock, { props: calls });
  const expired = () => calls.map((call) => transcriptExpired(call, clock.current));

  noteServiceTime(new Headers({ Date: new Date(service).toUTCString() }), Date.now());
  // The hook compares its held time with the service's while drawing, so the correction shows only
  // after another drawing.
  clock.rerender(calls);
  expect(expired()).toEqual([false, true]);
  act(() => void jest.advanceTimersByTime(61_000));
  expect(expired()).toEqual([true, true]);
  clock.unmount();
});
