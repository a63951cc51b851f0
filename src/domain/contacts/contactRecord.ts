import { z } from 'zod';
import { textLimit } from '../base/textLimit';

const Identifier = z.string().min(1).check(textLimit(200));

/** Where a contact came from. */
export const ContactSource = z.object({
  provider: z.enum(['device', 'google', 'microsoft', 'manual']),
  /** The device account, the Google connection, or the owner for contacts kept by the service. */
  accountId: Identifier,
  externalId: Identifier,
  updatedAt: z.int().nonnegative(),
});
export type ContactSource = z.infer<typeof ContactSource>;

/** The label that a source gives one of the contact's numbers. */
export const ContactVizezLabel = z.object({ number: z.string(), label: z.string() });
export type ContactVizezLabel = z.infer<typeof ContactVizezLabel>;

export const ContactRecord = z.object({
  id: Identifier,
  ownerId: Identifier,
  displayName: z.string(),
  organization: z.string().optional(),
  /** Numbers as they are stored, in any format. */
  phones: z.array(z.string()),
  vizezLabels: z.array(ContactVizezLabel).optional(),
  emails: z.array(z.string()),
  sources: z.array(ContactSource),
  /** The owner's relationship to the person. */
  relationship: z.string().optional(),
  note: z.string().optional(),
});
export type ContactRecord = z.infer<typeof ContactRecord>;
