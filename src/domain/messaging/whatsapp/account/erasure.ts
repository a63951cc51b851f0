// Only a service runs this, never the app.

import { z } from 'zod';
import { ChannelTimestamp } from '../../channelEvent';
import { DeviceId } from '../../channelIds';
import { dayMs } from '../../../base/days';
import { thirtyDaysMs } from '../periods';
import type { WhatsAppAccount, WhatsAppDeletionReceipt } from './account';
import { refuse } from './accountError';
import { changed, fenceChange, type WhatsAppAccountChange } from './connectionWork';
import { settleWhatsAppPriorPurges } from './purgeSettlement';
import { defaultWhatsAppSyncPolicy } from './syncPolicy';

/** What the connection reports of an unlinked account. */
export const ErasureUpdate = z.discriminatedUnion('kind', [
  z.object({
    kind: z.literal('erased'),
    runtimeStoppedAt: ChannelTimestamp,
    liveStateDeletedAt: ChannelTimestamp,
    backupExpiryAt: ChannelTimestamp,
    providerRevocation: z.enum(['confirmed', 'unknown']),
  }),
  z.object({ kind: z.literal('device-erased'), deviceId: DeviceId }),
  z.object({ kind: z.literal('provider-revoked') }),
  z.object({
    kind: z.literal('backups-expired'),
    at: ChannelTimestamp,
    allKeyCopiesDestroyed: z.literal(true),
  }),
]);
export type ErasureUpdate = z.infer<typeof ErasureUpdate>;

type Receipt = WhatsAppDeletionReceipt;
/**
 * The four fields that one 'erased' report brings together; a receipt can lack them until then,
 * hence Required.
 */
type LiveErasure = Required<
  Pick<Receipt, 'runtimeStoppedAt' | 'liveStateDeletedAt' | 'backupExpiryAt' | 'providerRevocation'>
>;

/** Ends an account for good, and begins its erasure. */
export function unlinkAccount(
  { vizez, scopeErasure, ...account }: WhatsAppAccount,
  now: number,
  pendingDeviceIds: DeviceId[],
  runtimeMayHoldState: boolean,
): WhatsAppAccountChange {
  // Purges still under way move into the receipt by id and deadline only, because scopeChanges is
  // emptied below.
  const priorPurges = account.scopeChanges.map(({ id, liveDeadlineAt }) => ({
    id,
    liveDeadlineAt,
  }));
  // An earlier promise is never stretched: with a purge due in 5 hours the whole account is due in
  // 5 hours, without one in a day.
  const liveDeadlineAt = Math.min(now + dayMs, ...priorPurges.map((purge) => purge.liveDeadlineAt));
  // The backup deadline counts from the full day, not from liveDeadlineAt, so it is 31 days from
  // now even when an older purge pulls the live deadline forward.
  const deletion: Receipt = {
    priorPurges,
    ...(scopeErasure && { scopeErasure }),
    consentRevokedAt: now,
    ingressFencedAt: now,
    keyAccessRevokedAt: now,
    liveDeadlineAt,
    backupDeadlineAt: now + dayMs + thirtyDaysMs,
    providerRevocation: 'pending',
    pendingDeviceIds,
  };
  // vizez was taken out in the parameter list and so is gone from the record; scopeErasure was
  // taken out too, but lives on inside the receipt. The consent stays, marked as revoked.
  const unlinked = fenceChange(
    {
      ...account,
      label: 'Unlinked WhatsApp account',
      policy: defaultWhatsAppSyncPolicy,
      scopeChanges: [],
      capabilities: {},
      consent: { ...account.consent, revokedAt: now },
      deletion,
    },
    { kind: 'unlink', liveDeadlineAt, priorPurges },
  );
  // Either sign means that state may exist elsewhere, so the receipt stays pending until an
  // 'erased' update fills it through applyErasure.
  if (runtimeMayHoldState || account.device.remoteAccountId) return unlinked;

  // It was never linked and no runtime knows it: there is nobody to wait for.
  const settled = withLiveErasure(deletion, {
    providerRevocation: 'not-required',
    runtimeStoppedAt: now,
    liveStateDeletedAt: now,
    backupExpiryAt: now + thirtyDaysMs,
  });
  // Keeps the account of the fenced change, but with the settled receipt in place of the pending
  // one.
  return changed({ ...unlinked.account, deletion: settled });
}

/**
 * Returns a new receipt and leaves the given one as it was, so a refused update changes nothing.
 */
export function applyErasure(receipt: Receipt, update: ErasureUpdate, now: number): Receipt {
  switch (update.kind) {
    // A repeated report is harmless, since filtering out an id that is already gone leaves the
    // same ids.
    case 'device-erased':
      return {
        ...receipt,
        pendingDeviceIds: receipt.pendingDeviceIds.filter((id) => id !== update.deviceId),
      };
    case 'provider-revoked':
      return { ...receipt, providerRevocation: 'confirmed' };
    case 'erased': {
      const { kind, ...erasure } = update;
      return recordLiveErasure(receipt, erasure, now);
    }
    case 'backups-expired':
      // Without a reported backupExpiryAt the bound is Infinity, so backups cannot count as
      // expired before the live erasure is recorded. A time in the future is refused as well.
      if (update.at < (receipt.backupExpiryAt ?? Infinity) || update.at > now) refuse('invalid');
      return { ...receipt, backupsExpiredAt: update.at, keyDestroyedAt: update.at };
  }
}

/** The same report may come again, and may then confirm the revocation; it never takes anything back. */
function recordLiveErasure(receipt: Receipt, erasure: LiveErasure, now: number): Receipt {
  const { runtimeStoppedAt, liveStateDeletedAt, backupExpiryAt } = erasure;
  const times = ['runtimeStoppedAt', 'liveStateDeletedAt', 'backupExpiryAt'] as const;
  // Only a repeat is compared: it must bring exactly the same three times, or two different
  // erasures would be mixed in one receipt.
  if (
    receipt.liveStateDeletedAt !== undefined &&
    times.some((name) => receipt[name] !== erasure[name])
  )
    refuse('conflict');
  // A confirmed revocation cannot fall back to 'unknown', whichever update confirmed it.
  if (receipt.providerRevocation === 'confirmed' && erasure.providerRevocation !== 'confirmed')
    refuse('conflict');
  // The times must run in order: fence, runtime stop, deletion, now, where equal times pass. The
  // backup expiry has to be exactly thirty days after the deletion, not merely later.
  if (
    runtimeStoppedAt < receipt.ingressFencedAt ||
    liveStateDeletedAt < runtimeStoppedAt ||
    liveStateDeletedAt > now ||
    backupExpiryAt !== liveStateDeletedAt + thirtyDaysMs
  ) {
    refuse('invalid');
  }
  return withLiveErasure(receipt, erasure);
}

/**
 * Erasing the whole account also finishes the purges that were still open in it, so they take over
 * its times.
 */
function withLiveErasure(receipt: Receipt, erasure: LiveErasure): Receipt {
  const priorPurges = settleWhatsAppPriorPurges(
    receipt.priorPurges,
    erasure.liveStateDeletedAt,
    erasure.backupExpiryAt,
  );
  return { ...receipt, ...erasure, priorPurges };
}
