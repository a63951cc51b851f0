import { z } from 'zod';
import { NumberRedirectReason } from '../../calls/numberRedirect';
import { RedirectTestView, testMissed } from './redirectTestView';

export const ForwardingRingSeconds = z.literal([5, 10, 15, 20, 25, 30]);
export type ForwardingRingSeconds = z.infer<typeof ForwardingRingSeconds>;
export const defaultForwardingRingSeconds: ForwardingRingSeconds = 20;

/** "missed": the calls that the owner doesn't take. */
export const ForwardingScope = z.enum(['missed', 'every']);
export type ForwardingScope = z.infer<typeof ForwardingScope>;

/** A phone number outside the service that forwards its calls into a line. */
export const RedirectedNumber = z.object({
  lineId: z.string(),
  number: z.string(),
  label: z.string(),
  addedAt: z.number(),
  /** Made from a forwarded call rather than by the owner. */
  learned: z.boolean(),
  lastReceivedAt: z.number().optional(),
  lastVerifiedAt: z.number().optional(),
  lastFailedAt: z.number().optional(),
  test: RedirectTestView.optional(),
  forwardTypes: z.array(NumberRedirectReason),
  ringSeconds: ForwardingRingSeconds.optional(),
  scope: ForwardingScope.optional(),
  turnedOffAt: z.number().optional(),
});
export type RedirectedNumber = z.infer<typeof RedirectedNumber>;

export function redirectedNumberView(entry: RedirectedNumber): RedirectedNumber {
  return entry.ringSeconds === undefined
    ? { ...entry, ringSeconds: defaultForwardingRingSeconds }
    : entry;
}

/** How long a number rings before it forwards: where two lines differ, the shorter time. */
export function forwardingRingSecondsFor(
  entries: readonly RedirectedNumber[],
  number: string,
): number | undefined {
  const times = entries
    .filter((entry) => entry.number === number)
    .map(({ ringSeconds = defaultForwardingRingSeconds }) => ringSeconds);
  return times.length > 0 ? Math.min(...times) : undefined;
}

/** When forwarding was found turned off, unless something was heard of it since. */
export function forwardingTurnedOffAt(entry: RedirectedNumber): number | undefined {
  const { turnedOffAt, lastFailedAt = 0 } = entry;
  const heardAt = Math.max(lastSuccessAt(entry), lastFailedAt);
  return turnedOffAt !== undefined && turnedOffAt >= heardAt ? turnedOffAt : undefined;
}

export function redirectedNumberStatus(entry: RedirectedNumber): { label: string; at?: number } {
  const turnedOffAt = forwardingTurnedOffAt(entry);
  if (turnedOffAt !== undefined) return { label: 'Turned off', at: turnedOffAt };
  const workedAt = lastSuccessAt(entry);
  const { test, lastFailedAt = 0 } = entry;
  // The service notes the time only of some tests that fail. One that it refused to start tells nothing.
  const missed = test && testMissed(test) && test.reason !== 'transport';
  const failedAt = Math.max(lastFailedAt, missed ? (test.finishedAt ?? 0) : 0);
  if (failedAt > workedAt) return { label: 'Not reaching Zandle', at: failedAt };
  return workedAt > 0 ? { label: 'Working', at: workedAt } : { label: 'Not verified yet' };
}

/** 0 when no call was ever forwarded. */
export function lastSuccessAt({
  lastVerifiedAt = 0,
  lastReceivedAt = 0,
}: RedirectedNumber): number {
  return Math.max(lastVerifiedAt, lastReceivedAt);
}
