// Only a service runs this, never the app.

import { z } from 'zod';
import { textLimit } from '../../../base/textLimit';
import { chatKey, type Thread } from '../threads';
import { listedChats, type WhatsAppSyncPolicy } from './syncPolicy';

/** The chats that a purge erases. "except" with no keys is every chat. */
export const WhatsAppPurgeFence = z.object({
  kind: z.enum(['only', 'except']),
  chatKeys: z.array(z.string().check(textLimit(520))).max(20_000),
});
export type WhatsAppPurgeFence = z.infer<typeof WhatsAppPurgeFence>;

const keysOf = (policy: WhatsAppSyncPolicy) =>
  new Set(listedChats(policy).flatMap((chat) => chatKey(chat) ?? []));

/** What one policy kept and the next no longer admits, if anything. */
export function whatsAppPurgeFence(
  previous: WhatsAppSyncPolicy,
  next: WhatsAppSyncPolicy,
): WhatsAppPurgeFence | undefined {
  if (next.mode === 'all') return undefined;
  const [before, after] = [keysOf(previous), keysOf(next)];
  if (previous.mode !== 'allowlist' && next.mode === 'allowlist') {
    // Chats that were blocked before were never kept.
    return { kind: 'except', chatKeys: [...new Set([...before, ...after])] };
  }
  const chatKeys =
    previous.mode === 'allowlist'
      ? [...before].filter((key) => after.has(key) === (next.mode === 'blocklist'))
      : [...after].filter((key) => !before.has(key));
  return chatKeys.length > 0 ? { kind: 'only', chatKeys } : undefined;
}

export function whatsAppPurgeBlocks(
  { kind, chatKeys }: WhatsAppPurgeFence,
  thread: Thread,
): boolean {
  const key = chatKey(thread);
  return key !== undefined && chatKeys.includes(key) === (kind === 'only');
}
