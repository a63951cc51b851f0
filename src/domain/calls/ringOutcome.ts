import { z } from 'zod';

/** How one of the owner's devices handled a ring invitation. */

const ringOutcomeKinds = ['presented', 'filtered', 'previewed', 'busy', 'refused'] as const;
const filterCauses = ['doNotDisturb', 'blockList', 'unspecified'] as const;

export type RingOutcomeKind = (typeof ringOutcomeKinds)[number];
export type RingFilterCause = (typeof filterCauses)[number];

export const ringOutcomeRecordSchema = z.object({
  kind: z.enum(ringOutcomeKinds),
  cause: z.enum(filterCauses).optional(),
  at: z.number(),
});

/** Reads a device's report; only a filtered ring has a cause. */
export function parseRingOutcome(
  outcome: string,
  cause?: string,
): { outcome: RingOutcomeKind; cause?: RingFilterCause } | undefined {
  const kind = ringOutcomeKinds.find((known) => known === outcome);
  if (!kind) return undefined;
  if (kind !== 'filtered') return cause === undefined ? { outcome: kind } : undefined;
  const known = filterCauses.find((one) => one === (cause ?? 'unspecified'));
  return known && { outcome: kind, cause: known };
}
