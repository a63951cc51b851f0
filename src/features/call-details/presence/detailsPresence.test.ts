/*
 * Checks when a details sheet may open and when a screen reader's focus goes back to the card that
 * opened it. `closing` plays a sheet's life up to the start of its close, and the tests then vary
 * what follows. Time is faked, so the guard and the animation frame run when told to.
 */
import type { HostInstance } from 'react-native';
import { moveReaderFocus } from '@/platform/readerFocus';
import { createDetailsPresence } from './detailsPresence';

jest.mock('@/platform/readerFocus');
// The module under test needs nothing else from React Native at run time.
jest.mock('react-native', () => ({ Keyboard: { dismiss() {} } }));

beforeEach(() => {
  jest.useFakeTimers();
  jest.clearAllMocks();
  // Comes after `useFakeTimers`, because `clearTimeout` is read here at once and has to be the
  // fake one.
  Object.assign(globalThis, {
    requestAnimationFrame: (frame: () => void) => setTimeout(frame, 16),
    cancelAnimationFrame: clearTimeout,
  });
});
afterEach(() => jest.useRealTimers());

/** A sheet that a card has opened, and that has just been told to close. */
function closing() {
  const presence = createDetailsPresence();
  const thread = { focused: false };
  const card: { current: HostInstance | null } = { current: {} as HostInstance };
  presence.beginOpening({ element: card, isFocused: () => thread.focused });
  const screen = presence.screen();
  const blurred = screen.focused();
  // The end of the opening transition: the thread isn't focused yet, so it doesn't count towards
  // the return.
  presence.transitionFinished();
  blurred();
  thread.focused = true;
  return { presence, thread, card, gone: screen.gone, finished: presence.transitionFinished };
}

test('one sheet opens at a time, and one that never came holds nothing up for long', () => {
  const presence = createDetailsPresence();
  expect(presence.beginOpening()).toBe(true);
  // The guard is 1500 ms: at 1499 the first opening still blocks, and at 1500 it has lapsed.
  jest.advanceTimersByTime(1499);
  expect(presence.beginOpening()).toBe(false);
  jest.advanceTimersByTime(1);
  expect(presence.beginOpening()).toBe(true);

  const blurred = presence.screen().focused();
  // A sheet that has come blocks for as long as it is focused, however much time passes.
  jest.advanceTimersByTime(60_000);
  expect(presence.beginOpening()).toBe(false);
  blurred();
  expect(presence.beginOpening()).toBe(true);
});

test.each([
  ['gone', 'finished'],
  ['finished', 'gone'],
] as const)('focus returns once, when the sheet is %s and then %s', (first, second) => {
  const sheet = closing();
  sheet[first]();
  jest.runAllTimers();
  expect(moveReaderFocus).not.toHaveBeenCalled();
  sheet[second]();
  // One more finished transition must not move the focus a second time.
  sheet.finished();
  jest.runAllTimers();
  expect(jest.mocked(moveReaderFocus).mock.calls).toEqual([[sheet.card.current]]);
});

test.each<[string, (sheet: ReturnType<typeof closing>) => unknown]>([
  ['the card has gone', ({ card }) => (card.current = null)],
  ['another sheet is opening', ({ presence }) => presence.beginOpening()],
  [
    'the reader has left the thread and come back',
    ({ thread, finished }) => {
      // A transition that ends while the thread is unfocused drops the pending return, so coming
      // back doesn't revive it.
      thread.focused = false;
      finished();
      thread.focused = true;
    },
  ],
])('focus stays where it is when %s', (_, meanwhile) => {
  const sheet = closing();
  sheet.gone();
  meanwhile(sheet);
  sheet.finished();
  jest.runAllTimers();
  expect(moveReaderFocus).not.toHaveBeenCalled();
});
