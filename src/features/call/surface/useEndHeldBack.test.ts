/*
 * Moves the hook from one dock to another under fake timers, and checks that End is held back only
 * on the way from a ring or a request to a live call.
 */
import { renderHook } from '@/state/renderHook.fixture';
import type { CallDockKind } from '../model/surfaceKinds';
import { useEndHeldBack } from './useEndHeldBack';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test.each<[CallDockKind, CallDockKind, boolean]>([
  ['ring', 'live', true],
  ['request', 'live', true],
  ['live', 'live', false],
  ['live', 'ended', false],
])('from "%s" to "%s", End is held back: %s', (before, after, held) => {
  const hook = renderHook(useEndHeldBack, { props: before });
  hook.rerender(after);
  expect(hook.current).toBe(held);
  jest.advanceTimersByTime(600);
  // The dock is the same as before, so this rerender starts no new hold.
  hook.rerender(after);
  expect(hook.current).toBe(false);
});
