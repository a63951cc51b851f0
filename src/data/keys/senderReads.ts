/*
 * Keeps two cache entries for each scope: a JSON list of conversation reads, and the time at which
 * they were first looked for. Reading the list waits for forgetting to settle and then admits the
 * scope, while both writes are skipped when the scope is refused.
 */
import { z } from 'zod';
import { ConversationRead, parsedJson } from '@/domain';
import { accountScopePrefix, createScopeForgetting } from '../storage/scopeForgetting';
import { workspaceCacheStore } from '../storage/workspaceCacheStore';

const readsKey = (scope: string) => `vizez_sender_reads_${scope}`;

const firstLoadKey = (scope: string) => `vizez_sender_reads_since_${scope}`;

const Reads = z.array(ConversationRead);
const forgetting = createScopeForgetting();

/** How far short codes and named senders are read. The service takes no marker for them. */
export async function readSenderReads(scope: string): Promise<readonly ConversationRead[]> {
  await forgetting.settled(scope);
  forgetting.admit(scope);
  const stored = await workspaceCacheStore.getItem(readsKey(scope));
  // The array is parsed as one, so a single item that fails the schema discards the whole list.
  return Reads.safeParse(parsedJson(stored ?? '')).data ?? [];
}

export async function saveSenderReads(
  scope: string,
  reads: readonly ConversationRead[],
): Promise<void> {
  if (forgetting.refused(scope)) return;
  await workspaceCacheStore.setItem(readsKey(scope), JSON.stringify(reads));
}

/** When this device first looked for what is read, unless `reads` were kept before that was noted. */
export async function firstSenderReadsLoad(
  scope: string,
  reads: readonly ConversationRead[],
  now: number,
): Promise<number | undefined> {
  const stored = await workspaceCacheStore.getItem(firstLoadKey(scope));
  // Text that is no number gives NaN, which is falsy like 0, so both end as undefined and the
  // entry isn't written anew.
  if (stored !== null) return Number(stored) || undefined;
  if (reads.length > 0) return undefined;
  // A refused scope still gets `now` back, but nothing is kept, so a later call may give a later
  // time.
  if (!forgetting.refused(scope)) await workspaceCacheStore.setItem(firstLoadKey(scope), `${now}`);
  return now;
}

export const forgetSenderReads = forgetting.forget;

export function isAccountSenderReadsKey(accountId: string, identity: string) {
  return (key: string): boolean =>
    [readsKey, firstLoadKey].some(
      (keyOf) => key === keyOf(identity) || key.startsWith(keyOf(accountScopePrefix(accountId))),
    );
}
