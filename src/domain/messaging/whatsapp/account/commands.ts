// Only a service runs this, never the app.

import { z } from 'zod';
import { presentFields } from '../../../base/presentFields';
import { ChannelRevision } from '../../channelEvent';
import type { DeviceId } from '../../channelIds';
import { dayMs } from '../../../base/days';
import {
  isRunning,
  WhatsAppAccount,
  WhatsAppCommandId,
  whatsAppMaximumPendingPurges,
  WhatsAppNumber,
} from './account';
import { refuse } from './accountError';
import {
  beginWhatsAppPairing,
  changed,
  fenceChange,
  type WhatsAppAccountChange,
} from './connectionWork';
import {
  isReviewed,
  linkable,
  restoreReviewedDevice,
  WhatsAppCapability,
  WhatsAppPairingMethod,
} from './device';
import { unlinkAccount } from './erasure';
import { whatsAppPurgeFence } from './purgeFence';
import { WhatsAppSyncPolicy } from './syncPolicy';

/**
 * A command names the revision that its sender last saw. The kinds in the first variant need
 * nothing more, while the others carry their own data, checked by the same schemas as the stored
 * account.
 */
export const WhatsAppAccountCommand = z.object({
  id: WhatsAppCommandId,
  expectedRevision: ChannelRevision,
  action: z.discriminatedUnion('kind', [
    z.object({ kind: z.enum(['pause', 'resume', 'unlink', 'cancel-link']) }),
    z.object({ kind: z.literal('label'), label: WhatsAppAccount.shape.label }),
    z.object({
      kind: z.literal('link'),
      method: WhatsAppPairingMethod,
      vizez: WhatsAppNumber.optional(),
    }),
    z.object({
      kind: z.literal('sync'),
      policy: WhatsAppSyncPolicy,
      previewToken: z.string().min(1),
    }),
  ]),
});
export type WhatsAppAccountCommand = z.infer<typeof WhatsAppAccountCommand>;

/** What an owner's command makes of an account. The last two arguments matter to an unlink alone. */
export function changeWhatsAppAccount(
  stored: WhatsAppAccount,
  { id, expectedRevision, action }: WhatsAppAccountCommand,
  now: number,
  pendingDeviceIds: DeviceId[] = [],
  runtimeMayHoldState = true,
): WhatsAppAccountChange {
  if (stored.deletion) refuse('revoked');
  // Of two commands sent against revision 7, the first stores revision 8 and the second ends in
  // 'conflict', so neither overwrites the other unseen.
  if (stored.revision !== expectedRevision) refuse('conflict');
  // Raised once here for all actions; the helpers below take the account as already raised and
  // must not raise it again.
  const account = { ...stored, revision: stored.revision + 1 };
  switch (action.kind) {
    case 'label':
      return changed({ ...account, label: action.label });
    case 'link':
      // A number given with the link replaces the stored one; without it a relink by code can use
      // the number that is known already.
      return linkAccount(
        action.vizez ? { ...account, vizez: action.vizez } : account,
        id,
        action.method,
        now,
      );
    case 'cancel-link':
      return cancelPairing(account);
    case 'pause':
      if (account.paused) refuse('conflict');
      return fenceChange({ ...account, paused: true }, { kind: 'pause' });
    case 'resume':
      return resumeAccount(account);
    case 'sync':
      return changePolicy(account, id, action.policy, now);
    case 'unlink':
      return unlinkAccount(account, now, pendingDeviceIds, runtimeMayHoldState);
  }
}

function linkAccount(
  account: WhatsAppAccount,
  linkId: string,
  method: WhatsAppPairingMethod,
  now: number,
) {
  if (account.paused) refuse('conflict');
  if (!linkable(account.device)) refuse('review-required');
  if (method === 'pairing-code' && !account.vizez) refuse('invalid');
  // A remembered remote identity makes this a relink, even if the device is no longer linked. The
  // purpose is stored before the pairing begins, because the pairing work copies it from the
  // account.
  const linkPurpose = account.device.remoteAccountId ? 'relink' : 'initial';
  return beginWhatsAppPairing({ ...account, linkPurpose }, linkId, method, now);
}

/**
 * Cancelling without an open pairing is no error: the revision still rises, but the epoch stays
 * and no work is issued.
 */
export function cancelPairing(account: WhatsAppAccount): WhatsAppAccountChange {
  return account.device.pairing ? fenceChange(account, { kind: 'cancel-link' }) : changed(account);
}

/**
 * Resumes either single capabilities or the whole connection. Unless the device's attention has
 * been reviewed, there must be a pause or a reviewed capability to resume, and an attention that
 * is still open is let through only on a linkable device.
 */
function resumeAccount(account: WhatsAppAccount): WhatsAppAccountChange {
  const { paused, device } = account;
  const resumed = resumeCapabilities(account);
  if (!isReviewed(device.attention)) {
    const nothingToResume = !paused && resumed.operations.length === 0;
    if (nothingToResume || (device.attention && !linkable(device))) refuse('review-required');
  }
  // The connection itself is up, so the capabilities alone are resumed and the epoch stays as it
  // is.
  if (isRunning(account)) return resumed;
  // Resuming the whole connection takes its capabilities along.
  return fenceChange(
    { ...resumed.account, paused: false, device: restoreReviewedDevice(device) },
    { kind: 'resume' },
  );
}

/**
 * Clears the reviewed stops and issues one resume for each. A stop that nobody has reviewed is
 * kept: with messages reviewed and calls not, only messages come back.
 */
export function resumeCapabilities(account: WhatsAppAccount): WhatsAppAccountChange {
  const all = WhatsAppCapability.options;
  const reviewed = all.filter((capability) => isReviewed(account.capabilities[capability]));
  const capabilities = presentFields(
    account.capabilities,
    all.filter((capability) => !reviewed.includes(capability)),
  );
  return changed(
    { ...account, capabilities },
    ...reviewed.map(
      (capability) => ({ kind: 'capability', capability, operation: 'resume' }) as const,
    ),
  );
}

function changePolicy(
  account: WhatsAppAccount,
  id: WhatsAppCommandId,
  policy: WhatsAppSyncPolicy,
  now: number,
) {
  // Compares the old policy with the new one. Without a fence no purge is owed, and the list of
  // scope changes stays as it was.
  const fence = whatsAppPurgeFence(account.policy, policy);
  const liveDeadlineAt = now + dayMs;
  const scopeChanges = fence
    ? [...account.scopeChanges, { id, fence, at: now, liveDeadlineAt }]
    : account.scopeChanges;
  // With 16 purges pending, a change that needs another would make 17 and is refused, while one
  // without a fence still passes.
  if (scopeChanges.length > whatsAppMaximumPendingPurges) refuse('capacity');
  // policyRevision rises even when nothing is to be purged, so authorizeWhatsAppChat refuses a
  // connection that still works by the old policy. The epoch stays, and with it an open pairing.
  return changed(
    { ...account, policy, policyRevision: account.policyRevision + 1, scopeChanges },
    { kind: 'scope', changeId: id, ...(fence && { fence }), liveDeadlineAt },
  );
}
