/*
 * Tables of caller utterances pin both goodbye checks, mostly with sentences where a farewell word
 * is quoted, passed on, negated or followed by more talk.
 */
import { callerSaysGoodbye, callerWithdrawsGoodbye } from './callerGoodbye';

test.each([
  ['Okay, bye!', true],
  ["That's all, thanks.", true],
  ['Thank you so much. Bye bye now', true],
  ['He said goodbye', false],
  ['Please tell her bye', false],
  ["Don't say goodbye", false],
  ['Bye. Oh wait, one more thing', false],
  ['', false],
])('%j says goodbye: %s', (words, goodbye) => {
  expect(callerSaysGoodbye(words)).toBe(goodbye);
});

// "Wait. Okay, bye." opens with a withdrawal, yet the goodbye in the last sentence wins.
test.each([
  ['Bye. Oh wait, one more thing', true],
  ['Bye, hold on a moment', true],
  ["Please don't hang up", false],
  ["Don't hang up", true],
  ['Actually, I wanted to add a correction', true],
  ['Wait. Okay, bye.', false],
  ['I will wait', false],
])('%j takes it back: %s', (words, withdrawn) => {
  expect(callerWithdrawsGoodbye(words)).toBe(withdrawn);
});
