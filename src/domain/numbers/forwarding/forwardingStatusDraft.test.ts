/*
 * Checks what is read from status texts: one number written twice still counts, two different ones
 * give no destination, and digits glued to a word give no seconds.
 */
import { forwardingStatusDraft } from './forwardingStatusDraft';

test.each([
  [
    'Voice: forwards to +1 (415) 555-0123 after 20 seconds',
    { destination: '+14155550123', seconds: 20 },
  ],
  ['+14155550123 and again +1 415 555 0123, 5sec', { destination: '+14155550123', seconds: 5 }],
  ['+14155550123 or +447400123456', {}],
  ['+44 (0)20 7946 0958', { destination: '+442079460958' }],
  ['+14155 after20 seconds, then 1234 secs', {}],
])('%s', (text, draft) => {
  expect(forwardingStatusDraft(text)).toEqual(draft);
});
