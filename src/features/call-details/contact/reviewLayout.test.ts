/*
 * Feeds a sequence of heights to the expansion helper and checks which growth is scrolled for.
 */
import { createDetailExpansion } from './reviewLayout';

test('only the first growth after a request is scrolled for, and that can be called off once', () => {
  const callOff = jest.fn();
  const scroll = jest.fn((_growth: number) => callOff);
  const expansion = createDetailExpansion(scroll);
  expansion.reveal();
  for (const height of [100, 120]) expansion.laidOut(height);
  expect(scroll).not.toHaveBeenCalled();

  // The later request replaces the earlier, so withdrawing the earlier one changes nothing. The
  // height known so far is 120: 110 is no growth, 400 gives 400 - 110 = 290, and 500 finds the
  // request already used.
  const withdrawEarlier = expansion.reveal();
  expansion.reveal();
  withdrawEarlier();
  for (const height of [110, 400, 500]) expansion.laidOut(height);
  expect(scroll.mock.calls).toEqual([[290]]);

  expansion.cancel();
  expansion.cancel();
  expect(callOff).toHaveBeenCalledTimes(1);
});
