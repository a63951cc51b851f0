import { z } from 'zod';
import { ContactIdentitySeparation, ContactIdentitySourceRecord } from './identityState';
import { Id } from './values';

/** One contact that the service read from a connected account or keeps itself. */
export const GoogleContactSource = z.object({
  source: ContactIdentitySourceRecord,
  /** What the app shows for the source's account. */
  label: z.string(),
  fieldProvenance: z.array(
    z.object({ field: z.enum(['name', 'vizez', 'email', 'organization']), sourceId: z.string() }),
  ),
});
export type GoogleContactSource = z.infer<typeof GoogleContactSource>;

/** One page of the cloud contacts. */
export const GoogleContactsResponse = z.object({
  revision: z.number(),
  /** Nothing changed since the revision that the device named. */
  unchanged: z.boolean().optional(),
  sources: z.array(GoogleContactSource),
  separations: z.array(ContactIdentitySeparation),
  /** Present when another page follows. */
  nextCursor: z.string().optional(),
});
export type GoogleContactsResponse = z.infer<typeof GoogleContactsResponse>;

/** A decision made on this device about cloud sources, on its way to the service. */
export const CloudContactDecision = z.discriminatedUnion('kind', [
  z.object({ id: Id, kind: z.literal('separate'), left: z.array(Id), right: z.array(Id) }),
  z.object({ id: Id, kind: z.literal('clear'), separationId: Id }),
]);
export type CloudContactDecision = z.infer<typeof CloudContactDecision>;

export const CloudContactDecisionResponse = z.object({ applied: z.literal(true) });
export type CloudContactDecisionResponse = z.infer<typeof CloudContactDecisionResponse>;
