// Only a service runs this, never the app.

import { z } from 'zod';
import { ChannelRevision } from '../../channelEvent';
import { RemoteThreadId } from '../../channelRecord';
import { chatKey, listsThread, type Thread } from '../threads';

/**
 * Each chat needs a key, and no two may share one; comparing keys also catches equal threads held
 * in different objects. Two full lists give at most 20,000 keys, which is what WhatsAppPurgeFence
 * can hold.
 */
const Chats = z
  .array(RemoteThreadId.refine((thread) => chatKey(thread) !== undefined))
  .max(10_000)
  .refine((chats) => new Set(chats.map(chatKey)).size === chats.length);

/** Which chats of an account sync. */
export const WhatsAppSyncPolicy = z.discriminatedUnion('mode', [
  z.object({ mode: z.literal('all') }),
  z.object({ mode: z.enum(['allowlist', 'blocklist']), chats: Chats }),
]);
export type WhatsAppSyncPolicy = z.infer<typeof WhatsAppSyncPolicy>;

/** Nothing syncs until the owner chooses. */
export const defaultWhatsAppSyncPolicy: WhatsAppSyncPolicy = { mode: 'allowlist', chats: [] };

/**
 * Mode 'all' lists nothing, so it behaves like a blocklist with no entries wherever this list is
 * used.
 */
export const listedChats = (policy: WhatsAppSyncPolicy): Thread[] =>
  policy.mode === 'all' ? [] : policy.chats;

export function whatsAppChatSelected(policy: WhatsAppSyncPolicy, thread: Thread): boolean {
  // Without this check a thread that has no key would be unlisted, and so selected under 'all' and
  // under a blocklist.
  if (chatKey(thread) === undefined) return false;
  // Being listed selects a chat under an allowlist and excludes it under a blocklist. An empty
  // allowlist selects nothing; 'all' selects every chat with a key, as false equals false.
  return listsThread(listedChats(policy), thread) === (policy.mode === 'allowlist');
}

/** What the owner is told before a policy takes effect. */
export const WhatsAppSyncConsequence = z.object({
  policy: WhatsAppSyncPolicy,
  replacesPreviousSelections: z.boolean(),
  includesArchivedAndGroups: z.literal(true),
  preservesStillAdmittedHistory: z.literal(true),
  finishesPendingErasureBeforeBackfill: z.literal(true),
  excludedLiveErasureWithinHours: z.literal(24),
  backupsExpireWithinDaysAfterPurge: z.literal(30),
});
export type WhatsAppSyncConsequence = z.infer<typeof WhatsAppSyncConsequence>;

/**
 * Only replacesPreviousSelections depends on the policy. The rest are literals in the schema, so a
 * changed promise has to be changed in both places.
 */
export function whatsAppSyncConsequence(policy: WhatsAppSyncPolicy): WhatsAppSyncConsequence {
  return {
    policy,
    replacesPreviousSelections: policy.mode === 'all',
    includesArchivedAndGroups: true,
    preservesStillAdmittedHistory: true,
    finishesPendingErasureBeforeBackfill: true,
    excludedLiveErasureWithinHours: 24,
    backupsExpireWithinDaysAfterPurge: 30,
  };
}

export const WhatsAppSyncPreview = WhatsAppSyncConsequence.extend({
  expectedRevision: ChannelRevision,
  previewToken: z.string().min(1),
});
export type WhatsAppSyncPreview = z.infer<typeof WhatsAppSyncPreview>;
