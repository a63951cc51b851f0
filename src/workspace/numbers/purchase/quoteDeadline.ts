import type { NumberDiscoveryResult } from '@/domain';

export const quoteLifetimeMs = 600_000;
/** Clocks that differ by more than this say nothing about each other. */
const AGREEMENT_WINDOW_MS = 60_000;
const REMEMBERED_QUOTES = 500;

type Quote = Pick<NumberDiscoveryResult, 'number' | 'expiresAt'>;

/** By the device's own clock, the earliest first. */
const firstSeen = new Map<string, number>();

export function noteQuotesArrived(quotes: readonly Quote[], now = Date.now()): void {
  for (const quote of quotes) seenAt(quote, now);
  for (const key of firstSeen.keys()) {
    if (firstSeen.size <= REMEMBERED_QUOTES) break;
    firstSeen.delete(key);
  }
}

/** When a quote runs out, by the device's clock, which need not agree with the service's. */
export function quoteDeadline(quote: Quote): number {
  const own = seenAt(quote, Date.now()) + quoteLifetimeMs;
  const clocksAgree = Math.abs(quote.expiresAt - own) <= AGREEMENT_WINDOW_MS;
  return clocksAgree ? Math.min(own, quote.expiresAt) : own;
}

function seenAt({ number, expiresAt }: Quote, now: number): number {
  const key = `${number}@${expiresAt}`;
  const time = firstSeen.get(key) ?? now;
  firstSeen.set(key, time);
  return time;
}
