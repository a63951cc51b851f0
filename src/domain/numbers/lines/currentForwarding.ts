import { forwardingTurnedOffAt, type RedirectedNumber } from './redirectedNumber';
import type { RedirectTestView } from './redirectTestView';

type ForwardedLine = { readonly redirectedNumbers?: readonly RedirectedNumber[] };

/** What was heard of a number since its codes last changed, and when that was. */
export type CurrentForwarding = RedirectedNumber & {
  readonly changedAt: number;
  /** When it was found turned off, for whichever line. */
  readonly offAt?: number;
};

export type CurrentLine<Line> = Omit<Line, 'redirectedNumbers'> & {
  redirectedNumbers?: readonly CurrentForwarding[];
};

/** The lines with only what still holds of the numbers that forward into them. */
export function currentForwarding<Line extends ForwardedLine>(
  lines: readonly Line[],
  codesChangedAt: (entry: RedirectedNumber) => number,
): CurrentLine<Line>[] {
  const entries = lines.flatMap(({ redirectedNumbers = [] }) => redirectedNumbers);
  // The code that turns forwarding off does so for every line.
  const offAt = (number: string) =>
    entries
      .filter((entry) => entry.number === number)
      .reduce((latest, entry) => Math.max(latest, forwardingTurnedOffAt(entry) ?? 0), 0);
  return lines.map(({ redirectedNumbers, ...line }) => ({
    ...line,
    redirectedNumbers: redirectedNumbers?.map((entry) => {
      const [off, changed] = [offAt(entry.number), codesChangedAt(entry)];
      const heard = heardSince(entry, Math.max(changed, off));
      return off > 0 && off >= changed ? { ...heard, offAt: off } : heard;
    }),
  }));
}

const eventTimes = ['lastReceivedAt', 'lastVerifiedAt', 'lastFailedAt', 'turnedOffAt'] as const;

function heardSince(entry: RedirectedNumber, changedAt: number): CurrentForwarding {
  const { test, ...heard } = entry;
  for (const field of eventTimes) if ((heard[field] ?? 0) < changedAt) delete heard[field];
  return { ...heard, ...(test && testedSince(test, changedAt) && { test }), changedAt };
}

/** A test that is still under way tells of the codes as they are now. */
export function testedSince(
  { status, finishedAt = 0 }: RedirectTestView,
  changedAt: number,
): boolean {
  return status === 'running' || status === 'stopping' || finishedAt >= changedAt;
}
