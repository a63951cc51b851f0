/*
 * Checks which key size a given room yields, and how overlapping digit sends settle in the hook's
 * list.
 */
import { renderHook } from '@/state/renderHook.fixture';
import { drawn, slowAction } from '../callActions.fixture';
import { keysFor } from './keypadSizes';
import { useSentDigits } from './useSentDigits';

// At 300 × 300, keys of 54 need exactly 60 + 216 + 24 = 300 in height, so an exact fit counts. At
// 100 × 100 nothing fits and the smallest size is the fallback.
test.each([
  [330, 400, 64],
  [300, 400, 60],
  [300, 300, 54],
  [300, 280, 48],
  [100, 100, 48],
])('%d × %d has keys %d high', (width, height, keys) => {
  expect(keysFor({ width, height }).height).toBe(keys);
});

// The readout and its gap take 76 of the width. Of 288 that leaves 212, too little for the 222
// that keys of 44 need.
test.each([
  [400, 220, 48],
  [400, 190, 44],
  [400, 180, 40],
  [288, 220, 40],
])('with the readout beside them %d × %d has keys %d high', (width, height, keys) => {
  expect(keysFor({ width, height }, true).height).toBe(keys);
});

test('each digit settles on its own, and a failure takes only its own away', async () => {
  const sends: Record<string, ReturnType<typeof slowAction>> = { 1: slowAction(), 2: slowAction() };
  const keypad = renderHook(() => useSentDigits((digit) => sends[digit]!()));
  void keypad.current.press('1');
  void keypad.current.press('2');
  // The second digit settles first, which shows that order doesn't matter.
  await sends[2]!.work();
  expect(keypad.current.presses.map(({ sent }) => sent)).toEqual([false, true]);
  await sends[1]!.fail(new Error('There is no call.'));
  expect(keypad.current.presses).toMatchObject([{ digit: '2' }]);
  expect(keypad.current.failure).toBe('1 was not sent. There is no call.');
  // This send stays pending, so it is the press itself that clears the failure.
  void keypad.current.press('1');
  await drawn();
  expect(keypad.current.failure).toBeUndefined();
});
