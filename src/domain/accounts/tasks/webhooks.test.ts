/*
 * Checks which webhook URLs are refused and with which words, what is stored for a registration,
 * and when failed deliveries are tried again. The functions are pure, so times and counts are
 * passed in as plain numbers.
 */
import { planWebhookEndpoint, webhookRetryAt, webhookUrlRefusal } from './webhooks';

// The URL parser turns 2130706433 into 127.0.0.1. It also lowercases "Printer.LOCAL.", whose last
// dot is then dropped.
test.each([
  ['example.com/hook', 'absolute'],
  ['ftp://example.com', 'must use https'],
  ['https://me@example.com', 'credentials'],
  ['https://[::1]/', 'IPv6'],
  ...[
    '2130706433',
    '10.example.com',
    '172.31.0.1',
    '100.127.0.1',
    '169.254.169.254',
    '224.0.0.1',
  ].map((host) => [`https://${host}`, 'public address']),
  ...['intranet', 'Printer.LOCAL.', 'box.ts.net'].map((host) => [
    `https://${host}`,
    'public host name',
  ]),
])('%s is refused', (url, words) => expect(webhookUrlRefusal(url)).toContain(words));

test('an endpoint is planned while there is room', () => {
  // 172.32 lies just past the private block, which ends at 172.31. The repeated event and the
  // blank description must both vanish.
  const registration = {
    url: 'https://172.32.0.1:8443/a?b',
    events: ['task.failed', 'task.completed', 'task.failed'],
    description: ' ',
  };
  expect(planWebhookEndpoint(registration, 9)).toEqual({
    url: registration.url,
    events: ['task.completed', 'task.failed'],
  });
  expect(() => planWebhookEndpoint(registration, 10)).toThrow('Delete an endpoint first.');
});

test('a delivery is tried thirty times in its day', () => {
  const times: number[] = [];
  // Seven doubling waits reach 3,810 seconds and 22 hourly ones 83,010; another hour would pass
  // the 86,400 of a day.
  for (let at: number | undefined = 0; at !== undefined; at = webhookRetryAt(0, times.length, at))
    times.push(at / 1000);
  expect([times.length, times.slice(0, 4), times.at(-1)]).toEqual([30, [0, 30, 90, 210], 83_010]);
});
