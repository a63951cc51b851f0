import { z } from 'zod';
import { CloudContactDecision } from '../records/cloudContacts';
import { ContactIdentityState } from '../records/identityState';
import { DevicePlatform } from '../records/values';

/** The way in which the contacts of one device's address book come in. */
export const ContactConnection = z.object({
  id: z.string(),
  deviceId: z.string(),
  platform: DevicePlatform,
  /** Raised whenever an import of an earlier generation must no longer be committed. */
  generation: z.number(),
  /** The contacts permission under which the last import began. */
  permission: z.enum(['granted', 'limited', 'unavailable']),
  /** What the caller gave with the last complete import: the time of it. */
  checkpoint: z.string().optional(),
  status: z.enum(['idle', 'active', 'revoking', 'revoked']).optional(),
  /** Under limited permission, the sources that the owner let the app see. */
  visibleSourceIds: z.array(z.string()).optional(),
});
export type ContactConnection = z.infer<typeof ContactConnection>;

export const CLOUD_OUTBOX_LIMIT = 512;

/** Everything that a device keeps of one owner's contacts. */
export const ContactSourceDocument = z.object({
  version: z.literal(1),
  /** A whole address book was read once, so the device's contacts are those in here. */
  deviceBaseline: z.boolean(),
  connectionId: z.string().optional(),
  /** The address book must be read again. */
  needsRefresh: z.boolean().optional(),
  identity: ContactIdentityState,
  connections: z.array(ContactConnection),
  /** The account shown beside a source. */
  sourceLabels: z.array(z.object({ sourceId: z.string(), label: z.string() })),
  /** The revision of the cloud contacts that were last taken in. */
  cloudRevision: z.number().optional(),
  cloudSyncedAt: z.number().optional(),
  /** Decisions on cloud sources that the service hasn't confirmed yet, oldest first. */
  cloudOutbox: z.array(CloudContactDecision).max(CLOUD_OUTBOX_LIMIT).optional(),
});
export type ContactSourceDocument = z.infer<typeof ContactSourceDocument>;
