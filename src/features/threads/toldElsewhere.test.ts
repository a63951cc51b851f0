/*
 * Checks how a failed message is told away from its conversation: the recipient is named, general
 * wording is fitted around the name, and a particular reason is quoted after it.
 */
import { NetworkFailure } from '@/platform/networkFailure';
import { toldElsewhere } from './toldElsewhere';

const refusal = new Error('Refused');

test.each([
  [new NetworkFailure(), "You're offline.", 'Message to Elena could not be sent.'],
  [
    refusal,
    'Message could not be sent. Try again.',
    'Message to Elena could not be sent. Try again.',
  ],
  [refusal, 'They opted out.', 'Message to Elena: They opted out.'],
])('of %s, "%s" is told as "%s"', (error, message, told) => {
  expect(toldElsewhere(error, message, 'Elena')).toBe(told);
});
