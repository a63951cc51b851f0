/*
 * Plays gestures on `useDialKeyPress` without drawing a key. The helpers build steps that call its
 * handlers as a touch would, and `told` runs them in order and joins what the callbacks report
 * into one string. An expected string therefore checks both which events happen and their order.
 */
import { renderHook } from '@/state/renderHook.fixture';
import { useDialKeyPress, type KeyCallbacks, type KeyPress } from './useDialKeyPress';

/**
 * By default the same finger at the origin, so `move(finger())` brings a finger back to where it
 * landed.
 */
const finger = (pageX = 0, pageY = 0, identifier = 1) => ({ identifier, pageX, pageY });
type Finger = ReturnType<typeof finger>;
type Step = (key: KeyPress) => void;

const land =
  (...touches: Finger[]): Step =>
  (key) => {
    // The touch start comes first because it makes the record that a later move or lift is judged
    // by.
    key.onTouchStart({ touches, timestamp: 1000 });
    key.onPressIn();
  };
const move =
  (...touches: Finger[]): Step =>
  (key) =>
    key.onTouchMove({ touches, timestamp: 1010 });
/**
 * The hold is counted from the landing at 1000: 499 gives 1499, just short of a plus, and 500
 * reaches it.
 */
const lift =
  (heldMs = 50): Step =>
  (key) =>
    key.onPress({ touched: true, timestamp: 1000 + heldMs });
const down = land(finger());
/**
 * A press that no finger made, so it types whatever record an earlier slide has left.
 */
const activate: Step = (key) => key.onPress({ touched: false });
const takenOver: Step = (key) => key.onTouchCancel();

function told(character: string, steps: Step[], given: Partial<KeyCallbacks> = {}): string {
  const events: string[] = [];
  const key = renderHook(() =>
    useDialKeyPress(character, {
      commit: 'release',
      onType: (typed) => events.push(typed),
      onPlus: (replaceZero) => events.push(replaceZero ? 'replace' : '+'),
      onKeyDown: () => events.push('tone'),
      onKeyCancel: () => events.push('silence'),
      ...given,
    }),
  );
  for (const step of steps) step(key.current);
  return events.join(' ');
}

// A slide to (6, 8) is exactly 10 long and still types. One of 11 cancels for good, even if the
// finger comes back. Two fingers that land together leave no record, so there is nothing to cancel
// and no "silence".
test.each<[string, string, Step[], string]>([
  ['a touch only sounds', '5', [down], 'tone'],
  ['a slide of 10 still types', '5', [down, move(finger(6, 8)), lift()], 'tone 5'],
  ['one of 11 does not', '5', [down, move(finger(11)), move(finger()), lift()], 'tone silence'],
  ['a second finger', '5', [down, move(finger(), finger(0, 0, 2)), lift()], 'tone silence'],
  ['another finger in its place', '5', [down, move(finger(0, 0, 2)), lift()], 'tone silence'],
  ['two fingers at once', '5', [land(finger(), finger(0, 0, 2)), lift()], 'tone'],
  ['the system takes the touch', '5', [down, takenOver, lift()], 'tone silence'],
  ['a press after a slide', '5', [down, move(finger(40)), down, lift()], 'tone silence tone 5'],
  ['a screen reader', '7', [activate], '7'],
  ['a screen reader after a slide', '7', [down, move(finger(40)), activate], 'tone silence 7'],
  ['zero for 499 ms', '0', [down, lift(499)], 'tone 0'],
  ['zero for 500 ms', '0', [down, lift(500)], 'tone +'],
  ['another key held', '5', [down, lift(900)], 'tone 5'],
])('%s', (_, character, steps, events) => {
  expect(told(character, steps)).toBe(events);
});

test('in a call a held zero is a zero', () => {
  expect(told('0', [down, lift(900)], { onPlus: undefined })).toBe('tone 0');
});

test('a key that types on landing types once, and a held zero is replaced', () => {
  // Typing on landing keeps no record of the touch, so the slide cancels nothing and the lift
  // types nothing more.
  const steps: Step[] = [down, move(finger(40)), (key) => key.onLongPress?.(), lift()];
  expect(told('0', steps, { commit: 'down' })).toBe('tone 0 replace');
});
