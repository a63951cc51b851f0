// Only a service runs this, never the app.

import { taggedError } from '../../base/taggedError';

/** Who a QA pair's phone account is configured to be. */
export type QaPairAccount = { ownerAccountId: string; email: string; vizezNumber: string };

/** The user that the service found for it. */
export type QaVizezAccount = {
  id: string;
  ownerAccountId: string;
  email: string;
  vizezNumber: string | null;
  vizezHeldByAnotherUser: boolean;
  signIns: readonly { id: string; providerId: string; userId: string; accountId: string }[];
};

export type QaVizezAccountPlan =
  | { kind: 'vizez-only'; userId: string }
  | { kind: 'convert'; userId: string; credentialId: string };

export class QaVizezAccountRejected extends taggedError('QaVizezAccountRejected')<{
  reason: 'unknown-qa-owner' | 'vizez-in-use' | 'unexpected-phone' | 'other-sign-in';
}> {}

function reject(reason: QaVizezAccountRejected['reason']): never {
  throw new QaVizezAccountRejected({ reason });
}

/** What it takes for the pair's account to sign in by its number alone. */
export function qaVizezAccountChange(
  pair: QaPairAccount,
  found: QaVizezAccount | undefined,
): QaVizezAccountPlan {
  if (found?.ownerAccountId !== pair.ownerAccountId || found.email !== pair.email)
    reject('unknown-qa-owner');
  if (found.vizezHeldByAnotherUser) reject('vizez-in-use');
  if (found.vizezNumber !== null && found.vizezNumber !== pair.vizezNumber)
    reject('unexpected-phone');
  if (found.signIns.length === 0 && found.vizezNumber !== null)
    return { kind: 'vizez-only', userId: found.id };
  const credential = soleCredential(found) ?? reject('other-sign-in');
  return { kind: 'convert', userId: found.id, credentialId: credential.id };
}

export function soleCredential({ id, signIns: [first, ...others] }: QaVizezAccount) {
  const isOwnPassword =
    first?.providerId === 'credential' && first.userId === id && first.accountId === id;
  return isOwnPassword && others.length === 0 ? first : undefined;
}
