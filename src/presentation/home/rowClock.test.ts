import { act } from 'react';
import { simulatedPhone } from '@/platform/simulated/phone';
import { renderHook } from '@/state/renderHook.fixture';
import { call, noon, playable } from '../records.fixture';
import { peopleOf } from './people.fixture';
import { useRowClock } from './rowClock';
import { nextRowExpiry } from './rowExpiry';

const people = peopleOf(
  [],
  [
    call({ id: 'live', status: 'in-progress', maxDurationSeconds: 60 }),
    call({ id: 'recorded', recording: { ...playable, expiresAt: noon + 120_000 } }),
    call({ id: 'written', transcriptExpiresAt: noon + 180_000 }),
    call({ id: 'never written', capture: false, transcriptExpiresAt: noon + 240_000 }),
  ],
);

Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true });
afterEach(() => jest.useRealTimers());

it('names each moment at which a row changes by itself', () => {
  expect([0, 60_000, 120_000, 180_000].map((ms) => nextRowExpiry(people, noon + ms))).toEqual([
    noon + 60_000,
    noon + 120_000,
    noon + 180_000,
    undefined,
  ]);
});

it('moves on only then, and rests in the background', () => {
  jest.useFakeTimers({ now: noon });
  const clock = renderHook(() => useRowClock(people));
  const pass = (ms: number) => act(() => void jest.advanceTimersByTime(ms));
  pass(59_999);
  expect(clock.current).toBe(noon);
  pass(1);
  expect(clock.current).toBe(noon + 60_000);

  act(() => simulatedPhone.background());
  pass(600_000);
  expect(clock.current).toBe(noon + 60_000);
  act(() => simulatedPhone.foreground());
  expect(clock.current).toBe(noon + 660_000);
});
