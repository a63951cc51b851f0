/*
 * Each row gives a text, the provider's autoresponse type and the keyword expected, showing when
 * the type overrides the words.
 */
import { smsKeyword } from './smsKeyword';

test.each([
  [' stop  \t all ', undefined, 'stop'],
  ['Unsubscribe', undefined, 'stop'],
  ['stop it', undefined, undefined],
  ['info', undefined, 'help'],
  ['START', undefined, undefined],
  ['anything', ' start ', 'start'],
  ['STOP', 'HELP', 'help'],
  ['STOP', ' ', 'stop'],
  ['STOP', 'OTHER', 'stop'],
])('%j with the provider type %j is %s', (text, type, keyword) => {
  expect(smsKeyword(text, type)).toBe(keyword);
});
