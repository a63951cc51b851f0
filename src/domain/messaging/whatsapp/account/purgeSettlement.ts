// Only a service runs this, never the app.

import { thirtyDaysMs } from '../periods';
import type { WhatsAppAccount, WhatsAppPriorPurge } from './account';
import { refuse } from './accountError';

type PurgeReceipt = { changeId: string; liveDeletedAt: number; backupExpiryAt: number };

/** Folds a finished purge into the account's summary, also one that came after its deadline. */
export function settleWhatsAppScopePurge(
  account: WhatsAppAccount,
  { changeId, liveDeletedAt, backupExpiryAt }: PurgeReceipt,
  now: number,
): WhatsAppAccount {
  // An id that is unknown or already folded in is refused, so one purge cannot count twice.
  const change = account.scopeChanges.find(({ id }) => id === changeId) ?? refuse('invalid');
  if (
    liveDeletedAt < change.at ||
    liveDeletedAt > now ||
    backupExpiryAt !== liveDeletedAt + thirtyDaysMs
  )
    refuse('invalid');
  const earlier = account.scopeErasure;
  // Start and deadline keep the earliest value, the deletion the latest, and the backup expiry
  // both ends: purges expiring on day 40 and day 45 give 45 and an earliest of 40. For the first
  // purge the fallbacks Infinity and 0 lose to its own values.
  return {
    ...account,
    scopeChanges: account.scopeChanges.filter((other) => other !== change),
    scopeErasure: {
      at: Math.min(earlier?.at ?? Infinity, change.at),
      liveDeadlineAt: Math.min(earlier?.liveDeadlineAt ?? Infinity, change.liveDeadlineAt),
      liveDeletedAt: Math.max(earlier?.liveDeletedAt ?? 0, liveDeletedAt),
      backupExpiryAt: Math.max(earlier?.backupExpiryAt ?? 0, backupExpiryAt),
      earliestBackupExpiryAt: Math.min(earlier?.earliestBackupExpiryAt ?? Infinity, backupExpiryAt),
    },
  };
}

/**
 * Fills in only the purges that have no deletion time yet. Those settled earlier keep their own
 * times, so a repeated call changes nothing.
 */
export function settleWhatsAppPriorPurges(
  priorPurges: readonly WhatsAppPriorPurge[],
  liveDeletedAt: number,
  backupExpiryAt: number,
): WhatsAppPriorPurge[] {
  return priorPurges.map((purge) =>
    purge.liveDeletedAt === undefined ? { ...purge, liveDeletedAt, backupExpiryAt } : purge,
  );
}
