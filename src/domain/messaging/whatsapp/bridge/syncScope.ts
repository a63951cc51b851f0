// Only a service runs this, never the app.

import { z } from 'zod';
import { ChannelRevision } from '../../channelEvent';
import { RemoteThreadId } from '../../channelRecord';

const Threads = z.array(RemoteThreadId).max(10_000).readonly();

/** Which chats of a bridged account are admitted. */
export const ChannelSyncScope = z.object({
  version: z.literal(1),
  mode: z.enum(['allowlist', 'nonArchivedContacts', 'allIncludingArchived']),
  allowlist: Threads,
  /** Excluded in every mode. */
  denylist: Threads,
  groups: z.boolean(),
  media: z.boolean(),
  history: z.discriminatedUnion('kind', [
    z.object({ kind: z.enum(['none', 'available']) }),
    z.object({ kind: z.literal('days'), days: ChannelRevision }),
  ]),
});
export type ChannelSyncScope = z.infer<typeof ChannelSyncScope>;

/** No chat is admitted until some are chosen. */
export const defaultChannelSyncScope: ChannelSyncScope = Object.freeze({
  version: 1,
  mode: 'allowlist',
  allowlist: Object.freeze([]),
  denylist: Object.freeze([]),
  groups: false,
  media: false,
  history: Object.freeze({ kind: 'days', days: 7 }),
});
