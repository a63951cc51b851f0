// Only a service runs this, never the app.

import { taggedError } from '../../base/taggedError';

/** How much a key is used: a limit for each minute, a stamp of the last use, and a short log. */

export const apiKeyRequestsPerMinute = 600;
export const apiKeyUsageLimit = 50;
const minuteMs = 60_000;
const maximumRouteLength = 200;

export class ApiKeyRequestLimited extends taggedError('ApiKeyRequestLimited')<{
  retryAfterSeconds: number;
}> {}

/** `count` requests were admitted since `startedAt`. */
export type ApiKeyRequestWindow = { startedAt: number; count: number };

export function countApiKeyRequest(
  window: ApiKeyRequestWindow | undefined,
  now: number,
): ApiKeyRequestWindow {
  const isOpen = window && now >= window.startedAt && now - window.startedAt < minuteMs;
  const { startedAt, count } = isOpen ? window : { startedAt: now, count: 0 };
  if (count >= apiKeyRequestsPerMinute) {
    const retryAfterSeconds = Math.max(1, Math.ceil((startedAt + minuteMs - now) / 1000));
    throw new ApiKeyRequestLimited({ retryAfterSeconds });
  }
  return { startedAt, count: count + 1 };
}

/** Whether a stored window may be dropped. */
export function apiKeyRequestWindowIdle({ startedAt }: ApiKeyRequestWindow, now: number): boolean {
  return now < startedAt || now - startedAt >= 2 * minuteMs;
}

/** Whether a use is worth a new stamp: one a minute is enough. */
export function apiKeyUseDue(lastUsedAt: number | undefined, now: number): boolean {
  return lastUsedAt === undefined || now < lastUsedAt || now - lastUsedAt >= minuteMs;
}

export type ApiKeyUsageEvent = {
  keyId: string;
  method: string;
  route: string;
  /** The HTTP status that was answered. */
  status: number;
  at: number;
  callId?: string;
  taskId?: string;
  messageId?: string;
};

/**
 * The log with a new entry, newest first. Writes and the rest have their own room, so that a client
 * that keeps reading doesn't push out what was written; a run of 401 answers leaves one entry.
 */
export function recordApiKeyUsage(
  log: readonly ApiKeyUsageEvent[],
  event: ApiKeyUsageEvent,
  limit = apiKeyUsageLimit,
): readonly ApiKeyUsageEvent[] {
  if (event.status === 401 && log[0]?.status === 401) return log;
  const entries = [{ ...event, route: event.route.slice(0, maximumRouteLength) }, ...log];
  const kept = new Set([
    ...entries.filter(wroteSomething).slice(0, limit),
    ...entries.filter((entry) => !wroteSomething(entry)).slice(0, limit),
  ]);
  return entries.filter((entry) => kept.has(entry));
}

function wroteSomething({ method, status }: ApiKeyUsageEvent): boolean {
  return method === 'POST' && (status < 400 || status >= 500);
}
