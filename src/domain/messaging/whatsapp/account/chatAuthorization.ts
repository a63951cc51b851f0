// Only a service runs this, never the app.

import type { Thread } from '../threads';
import { isRunning, type WhatsAppAccount } from './account';
import { refuse } from './accountError';
import { whatsAppPurgeBlocks } from './purgeFence';
import { whatsAppChatSelected } from './syncPolicy';

/** Lets a connection sync one chat. A chat that is being purged waits until that is done. */
export function authorizeWhatsAppChat(
  account: WhatsAppAccount,
  epoch: number,
  policyRevision: number,
  thread: Thread,
) {
  if (account.deletion || account.consent.revokedAt !== undefined) refuse('revoked');
  if (
    !isRunning(account) ||
    account.capabilities.messages ||
    account.device.epoch !== epoch ||
    account.policyRevision !== policyRevision ||
    !whatsAppChatSelected(account.policy, thread) ||
    account.scopeChanges.some(({ fence }) => whatsAppPurgeBlocks(fence, thread))
  ) {
    refuse('conflict');
  }
  return { history: 'available', media: true, groups: true } as const;
}
