import { z } from 'zod';
import { ContactVizezLabel } from '../../contactRecord';
import { ContactIdentitySourceReference } from './sourceReference';
import { Count, Evidence, Id, Scope, SelfValue } from './values';

/** Whose state an operation works on. */
export const ContactIdentityContext = z.object({ ownerId: Id, scope: Scope });
export type ContactIdentityContext = z.infer<typeof ContactIdentityContext>;

/** How well two sources match. */
export const ContactIdentityTier = z.enum(['exact', 'strong', 'weak']);
export type ContactIdentityTier = z.infer<typeof ContactIdentityTier>;

const SourceData = z.object({
  displayName: z.string(),
  /** Numbers as they are stored at the source, in any format. */
  phones: z.array(z.string()),
  vizezLabels: z.array(ContactVizezLabel).optional(),
  emails: z.array(z.string()),
  organization: z.string().optional(),
  note: z.string().optional(),
  relationship: z.string().optional(),
});

/** One contact at one place: in an address book, in a Google account, or with the service. */
export const ContactIdentitySourceRecord = z.object({
  id: Id,
  ownerId: Id,
  scope: Scope,
  reference: ContactIdentitySourceReference,
  /** The anchor made for this source. */
  anchorId: Id,
  createdAt: Count,
  /** Raised by whoever delivers changed content. */
  revision: Count,
  /** Unavailable sources may come back; deleted ones are gone for good. Neither holds any data. */
  availability: z.enum(['active', 'unavailable', 'deleted']),
  /** The source may describe the owner. */
  selfHint: z.boolean().optional(),
  data: SourceData,
});
export type ContactIdentitySourceRecord = z.infer<typeof ContactIdentitySourceRecord>;

/** A lasting handle by which a person is known: one for each source, of which one names the person. */
export const ContactIdentityAnchor = z.object({
  id: Id,
  sourceId: Id,
  createdAt: Count,
  /** The state revision at which the owner preferred this anchor. */
  preferredAt: Count.optional(),
});
export type ContactIdentityAnchor = z.infer<typeof ContactIdentityAnchor>;

/** Another id under which a known source was delivered. */
export const ContactIdentitySourceAlias = z.object({ aliasId: Id, sourceId: Id });
export type ContactIdentitySourceAlias = z.infer<typeof ContactIdentitySourceAlias>;

/** A link that joins the people of two sources. */
export const ContactIdentityAssertion = z.object({
  id: Id,
  leftId: Id,
  rightId: Id,
  /** Confirmed by the owner, or drawn from a strong match. */
  origin: z.enum(['automatic', 'confirmed']),
  /** A withdrawn link joins nothing, and is kept. */
  withdrawn: z.boolean(),
  /** The state revision at which the link was made. */
  createdAt: Count,
  policyVersion: z.literal(1),
  leftRevision: Count,
  rightRevision: Count,
  evidence: z.array(Evidence),
  /** The source ids of the two people as they were before the link joined them. */
  beforeLeft: z.array(Id),
  beforeRight: z.array(Id),
});
export type ContactIdentityAssertion = z.infer<typeof ContactIdentityAssertion>;

/** A decision that two groups of sources are not one person. */
export const ContactIdentitySeparation = z.object({
  id: Id,
  left: z.array(Id),
  right: z.array(Id),
  /** A cleared separation no longer acts, and is kept. */
  cleared: z.boolean(),
  origin: z.enum(['undo', 'not-same']),
  /** The state revision at which the separation was made. */
  createdAt: Count,
});
export type ContactIdentitySeparation = z.infer<typeof ContactIdentitySeparation>;

/** The owner's answer whether a source describes the owner. */
export const ContactIdentitySelfDecision = z.object({
  sourceId: Id,
  value: SelfValue,
  revision: Count,
});
export type ContactIdentitySelfDecision = z.infer<typeof ContactIdentitySelfDecision>;

export const ContactIdentityReceiptItem = z.object({
  id: Id,
  status: z.enum(['applied', 'needs-review', 'blocked']),
});
export type ContactIdentityReceiptItem = z.infer<typeof ContactIdentityReceiptItem>;

/** What a command did, kept so that the same command is known when it comes again. */
export const ContactIdentityReceipt = z.object({
  commandId: Id,
  kind: z.enum([
    'Ingest',
    'Review',
    'Separate',
    'ClearSeparation',
    'Undo',
    'SetSelf',
    'PreferAnchor',
    'Recompute',
  ]),
  /** The state revision that the command produced. */
  revision: Count,
  intent: z.string(),
  items: z.array(ContactIdentityReceiptItem),
  undoFingerprint: z.string().optional(),
});
export type ContactIdentityReceipt = z.infer<typeof ContactIdentityReceipt>;

/** Every contact source of one owner, with the decisions that join sources into people. */
export const ContactIdentityState = z.object({
  ownerId: Id,
  scope: Scope,
  revision: Count,
  sources: z.array(ContactIdentitySourceRecord),
  anchors: z.array(ContactIdentityAnchor),
  sourceAliases: z.array(ContactIdentitySourceAlias),
  assertions: z.array(ContactIdentityAssertion),
  separations: z.array(ContactIdentitySeparation),
  selfDecisions: z.array(ContactIdentitySelfDecision),
  /** Oldest first. */
  receipts: z.array(ContactIdentityReceipt),
});
export type ContactIdentityState = z.infer<typeof ContactIdentityState>;
