/*
 * Checks what is concluded from a machine's words: what kind of machine speaks, which key may be
 * pressed and whether the message is over.
 */
import {
  automatedCallerFinished,
  automatedCallerNavigation,
  AutomationNavigationExhausted,
  detectCallerAutomation,
} from './callerAutomation';

// Bot and recording phrases count only at the start of a sentence, so reported speech is ignored.
// A menu needs both a key and a menu word in one sentence.
test.each([
  ["Hi, I'm an AI assistant calling on behalf of a clinic.", 'ai_bot'],
  ['Good day. Hello, I’m your virtual voice agent', 'ai_bot'],
  ['This is a recorded message from the city.', 'recording'],
  ['Press 9 to repeat this menu.', 'ivr'],
  ['Press 1 for sales.', undefined],
  ['I am calling about your assistant', undefined],
  ['He said this is a recorded call', undefined],
])('%s', (words, kind) => {
  expect(detectCallerAutomation(words)?.kind).toBe(kind);
});

test('the sentence that gave the machine away is kept', () => {
  // The kept sentence opens with 26 characters, so 174 of the 300 letters fill the limit of 200.
  const words = `Welcome!\nThis is an automated call ${'a'.repeat(300)}`;
  expect(detectCallerAutomation(words)).toEqual({
    kind: 'recording',
    reason: 'recorded_message',
    evidence: `This is an automated call ${'a'.repeat(174)}`,
  });
});

test.each([
  ['Press 0 for the operator.', '0'],
  ['press # to leave a message', '#'],
  ['Press 2 for billing.', undefined],
  ['Press 1 to confirm your payment, or press 0 for the operator.', undefined],
])('the key for %j is %s', (words, key) => {
  // Two keys pressed is still below the limit. The word "confirm" rules out the whole text, even
  // its operator option.
  expect(automatedCallerNavigation(words, 2)).toBe(key);
});

test('no call gets more than three keys', () => {
  expect(() => automatedCallerNavigation('Press 0 for the operator.', 3)).toThrow(
    AutomationNavigationExhausted,
  );
  // Without a usable key nothing is thrown, even at the limit.
  expect(automatedCallerNavigation('Press 2 for billing.', 3)).toBeUndefined();
});

test('a recording ends with a farewell', () => {
  expect(automatedCallerFinished('That’s all. Thank you.')).toBe(true);
  expect(automatedCallerFinished('All lines are busy.')).toBe(false);
});
