/*
 * Checks which stated reasons count as a sales pitch, across letter case and line breaks, while
 * merely containing `market` or `sell` is not enough.
 */
import { screenTriageReason } from './triageReason';

test.each([
  ['I am CALLING\nabout\nMARKET research', 'message_only'],
  ['here to sell you solar panels', 'message_only'],
  ['an unsolicited promotion', 'message_only'],
  ['just a quick sales pitch', 'message_only'],
  ['calling about marketplace orders', 'eligible'],
  ['I sell houses and your tenant is locked out', 'eligible'],
])('%s', (reason, verdict) => {
  expect(screenTriageReason(reason)).toBe(verdict);
});
