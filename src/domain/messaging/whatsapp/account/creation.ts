// Only a service runs this, never the app.

import { z } from 'zod';
import { decode, decodeExact } from '../../../base/record';
import { WhatsAppAccount, WhatsAppCommandId, WhatsAppNumber } from './account';
import { refuse } from './accountError';
import { beginWhatsAppPairing, type WhatsAppAccountChange } from './connectionWork';
import { whatsAppConsentV4 } from './consent';
import { WhatsAppPairingMethod } from './device';
import { defaultWhatsAppSyncPolicy, listedChats, WhatsAppSyncPolicy } from './syncPolicy';

export const CreateWhatsAppAccount = z.object({
  /** Also names the first pairing. */
  id: WhatsAppCommandId,
  label: WhatsAppAccount.shape.label,
  accountKind: WhatsAppAccount.shape.accountKind,
  consent: z.object({ version: z.literal([3, 4]), connection: z.literal(true) }),
  policy: WhatsAppSyncPolicy.optional(),
  method: WhatsAppPairingMethod.optional(),
  vizez: WhatsAppNumber.optional(),
});
export type CreateWhatsAppAccount = z.infer<typeof CreateWhatsAppAccount>;

/**
 * Assembles the complete first record of an account and passes it to beginWhatsAppPairing, whose
 * change is the result. Every malformed or inconsistent request ends in the same refusal,
 * 'invalid', before any pairing begins.
 */
export function createWhatsAppAccount(
  ownerId: string,
  accountId: string,
  request: unknown,
  acceptedAt: number,
): WhatsAppAccountChange {
  const {
    id,
    consent,
    policy = defaultWhatsAppSyncPolicy,
    method = 'pairing-code',
    ...given
  } = decodeExact(CreateWhatsAppAccount, request) ?? refuse('invalid');
  // The schema lets versions 3 and 4 through, but the record below stores the V4 texts, so consent
  // to another version must stop here.
  if (consent.version !== whatsAppConsentV4.version) refuse('invalid');
  // Runs after the defaults: a request with neither method nor vizez counts as 'pairing-code' and
  // is refused, while 'qr' may omit vizez.
  if (method === 'pairing-code' && !given.vizez) refuse('invalid');

  // Used twice below, as the account's channelId and as the device's connectionId; accountId 'a1'
  // gives 'whatsapp:a1' for both.
  const channelId = `whatsapp:${accountId}`;
  // What is left in given comes first, so the fields set here win over it. initialScope records
  // the size of the policy at consent: two listed chats give selectionCount 2, mode 'all' gives 0.
  const account = decode(WhatsAppAccount, {
    ...given,
    version: 1,
    ownerId,
    id: accountId,
    channelId,
    custody: { kind: 'hosted' },
    revision: 1,
    policyRevision: 1,
    policy,
    scopeChanges: [],
    consent: {
      ...consent,
      disclosureId: 'whatsapp-connection-v4',
      disclosure: whatsAppConsentV4.disclosure,
      acknowledgement: whatsAppConsentV4.acknowledgement,
      acceptedAt,
      initialScope: { mode: policy.mode, selectionCount: listedChats(policy).length },
    },
    paused: false,
    linkPurpose: 'initial',
    device: {
      connectionId: channelId,
      epoch: 1,
      state: 'not-linked',
      attention: { reason: 'not-linked', at: acceptedAt },
    },
    capabilities: {},
  });
  return beginWhatsAppPairing(account ?? refuse('invalid'), id, method, acceptedAt);
}
