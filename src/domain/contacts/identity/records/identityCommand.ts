import { z } from 'zod';
import { ContactIdentitySourceRecord } from './identityState';
import { Count, Id, SelfValue } from './values';

/** The owner's answer on people who may be one. */
export const ContactIdentityReviewItem = z.object({
  id: Id,
  /** The people as the owner saw them, each by its source ids. */
  components: z.array(z.array(Id)),
  /** Every source that the owner saw, with the revision seen. */
  sources: z.array(z.object({ sourceId: Id, revision: Count })),
  decision: z.enum(['same', 'different']),
});
export type ContactIdentityReviewItem = z.infer<typeof ContactIdentityReviewItem>;

const everyCommand = {
  /** Chosen by the caller: the same command sent again is known by it. */
  commandId: Id,
  /** The state revision that the caller saw. */
  expectedRevision: Count,
};

/** The order of the fields is part of the stored receipts: see `commandIntent`. */
export const ContactIdentityCommand = z.discriminatedUnion('_tag', [
  z.object({
    ...everyCommand,
    _tag: z.literal('Ingest'),
    records: z.array(ContactIdentitySourceRecord),
  }),
  z.object({
    ...everyCommand,
    _tag: z.literal('Review'),
    items: z.array(ContactIdentityReviewItem),
  }),
  z.object({
    ...everyCommand,
    _tag: z.literal('Separate'),
    left: z.array(Id),
    right: z.array(Id),
  }),
  z.object({ ...everyCommand, _tag: z.literal('ClearSeparation'), separationId: Id }),
  z.object({ ...everyCommand, _tag: z.literal('Undo'), assertionIds: z.array(Id) }),
  z.object({
    ...everyCommand,
    _tag: z.literal('SetSelf'),
    sourceIds: z.array(Id),
    value: SelfValue,
  }),
  z.object({ ...everyCommand, _tag: z.literal('PreferAnchor'), anchorId: Id }),
  z.object({ ...everyCommand, _tag: z.literal('Recompute') }),
]);
export type ContactIdentityCommand = z.infer<typeof ContactIdentityCommand>;
