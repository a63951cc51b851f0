// Only a service runs this, never the app.

import { z } from 'zod';
import { dayMs } from '../../base/days';
import { decode } from '../../base/record';
import { taggedError } from '../../base/taggedError';
import { textLimit } from '../../base/textLimit';

export const maxWebhookEndpoints = 10;

export const TaskWebhookEvent = z.enum(['task.status_changed', 'task.completed', 'task.failed']);
export type TaskWebhookEvent = z.infer<typeof TaskWebhookEvent>;

export const WebhookEndpointRequest = z.object({
  url: z.string().check(textLimit(2000)),
  events: z.array(TaskWebhookEvent).optional(),
  description: z.string().check(textLimit(200)).optional(),
});

export class WebhookEndpointRejected extends taggedError('WebhookEndpointRejected')<{
  status: 400 | 409;
  message: string;
}> {}

function reject(status: 400 | 409, message: string): never {
  throw new WebhookEndpointRejected({ status, message });
}

/** The endpoint to store for a registration. Without events it hears of all. */
export function planWebhookEndpoint(registration: unknown, existing: number) {
  const {
    url,
    events = [],
    description = '',
  } = decode(WebhookEndpointRequest, registration) ??
  reject(400, 'Give an https url and, optionally, events and a description.');
  // The URL is judged before the count, so a bad one gets a 400 even when the account is full.
  const refusal = webhookUrlRefusal(url);
  if (refusal) reject(400, refusal);
  // `existing` does not include the new endpoint: with 9 there is room for one more, with 10 there
  // is none.
  if (existing >= maxWebhookEndpoints)
    reject(
      409,
      `Delete an endpoint first. An account can have ${maxWebhookEndpoints} webhook endpoints.`,
    );
  // Filtering the full list of events, and not the given one, drops duplicates and gives a fixed
  // order.
  return {
    url,
    events: TaskWebhookEvent.options.filter(
      (event) => events.length === 0 || events.includes(event),
    ),
    ...(description.trim() && { description: description.trim() }),
  };
}

/**
 * Tests the leading numbers of a dotted address, such as 172.16 to 172.31, 100.64 to 100.127 and
 * everything from 224 up. A host name that begins with such a number, like 10.example.com, is
 * refused too.
 */
const privateAddress =
  /^(?:0|10|127|169\.254|192\.168|172\.(?:1[6-9]|2\d|3[01])|100\.(?:6[4-9]|[7-9]\d|1[01]\d|12[0-7])|198\.1[89]|22[4-9]|2[34]\d|25[0-5])\./;
/**
 * Matches whole labels at the end of a name: "box.local" matches, "mylocal" does not.
 */
const privateName = /(?:^|\.)(?:localhost|local|internal|home\.arpa|ts\.net)$/;

/** The service makes these requests, so none may lead into its own network. */
export function webhookUrlRefusal(text: string): string | undefined {
  if (!URL.canParse(text)) return 'Give an absolute https:// URL.';
  // The checks below read the parsed host and not the text, since the parser lowercases names and
  // writes every form of an IPv4 address as four decimal numbers.
  const { protocol, username, password, hostname } = new URL(text);
  if (protocol !== 'https:') return 'Webhook URLs must use https://.';
  if (username || password) return 'Webhook URLs cannot carry credentials.';
  // A final dot names the same host, but would keep the name pattern from matching at its end.
  const host = hostname.replace(/\.$/, '');
  // The port is not part of `hostname`, so a colon can only come from an IPv6 address.
  if (host.includes(':')) return 'Use a host name, not an IPv6 address.';
  if (privateAddress.test(host)) return 'Webhook URLs must reach a public address.';
  // A name without a dot can only be resolved inside a local network.
  return privateName.test(host) || !host.includes('.')
    ? 'Webhook URLs must reach a public host name.'
    : undefined;
}

/** When a failed delivery is tried again: twice as late each time, hourly at most, for a day. */
export function webhookRetryAt(
  windowStart: number,
  attempts: number,
  failedAt: number,
): number | undefined {
  // `attempts` includes the one that just failed: 1 waits 30 seconds, 2 waits 60, and 8 would wait
  // 3,840 but is held to 3,600.
  const dueAt = failedAt + Math.min(3_600_000, 30_000 * 2 ** Math.max(0, attempts - 1));
  // The day runs from `windowStart`, not from the last failure. A retry due exactly at its end is
  // still made.
  return dueAt - windowStart > dayMs ? undefined : dueAt;
}
