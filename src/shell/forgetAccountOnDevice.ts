import {
  type AccountKeyOwner,
  accountWorkspaceIdentity,
  allOrFirstFailure,
  draftStorage,
  forgetAccountKeys,
  forgetContactPhotos,
  forgetNumberDiscoveryCache,
  forgetSavedWorkspace,
  knownAccountWorkspaceIdentity,
  workspaceCacheStore,
} from '@/data';
import { clearContactNumberCache } from '@/domain';
import { forwardProgressKeys } from '@/features/numbers/forwarding/progress/codesOfNumbers';
import { forgetNumberCarriers } from '@/features/numbers/forwarding/setup/carrierLookup';
import { forgetPortAuthorizations } from '@/features/numbers/transfers/documents/portDocuments';
import { onboardingKeyOwner } from '@/features/onboarding/progress/progressStore';
import { forgetCallerCards, forgetComposeDrafts } from '@/workspace';

/** Deletes one kind of thing that the device keeps for an account. */
export type AccountEraser = (accountId: string, identity: string) => Promise<void> | void;

/** Every feature that keeps keys of an account in `workspaceCacheStore` is named here. */
const featureKeyOwners = (): AccountKeyOwner[] => [forwardProgressKeys, onboardingKeyOwner];

/**
 * Every store that keeps something for an account has its eraser here. The list is made when it is
 * needed: naming a store loads it, which the sign-in page shouldn't wait for.
 */
const accountErasers = (): AccountEraser[] => [
  (_accountId, identity) => forgetSavedWorkspace(identity),
  (_accountId, identity) => forgetNumberDiscoveryCache(workspaceCacheStore, identity),
  draftStorage.forget,
  (accountId, identity) => forgetAccountKeys(accountId, identity, featureKeyOwners()),
  forgetCallerCards,
  forgetComposeDrafts,
  forgetContactPhotos,
  forgetNumberCarriers,
  clearContactNumberCache,
  forgetPortAuthorizations,
];

/**
 * Wipes everything the device keeps for an account. One part that fails doesn't keep the others
 * from ending; the first failure is then passed on, and the next wipe deletes what it left behind.
 */
export async function forgetAccountOnDevice(
  accountId: string,
  erasers: readonly AccountEraser[] = accountErasers(),
): Promise<void> {
  // With the identity at hand, the stores refuse the account's writes before this call returns.
  const identity =
    knownAccountWorkspaceIdentity(accountId) ?? (await accountWorkspaceIdentity({ accountId }));
  await allOrFirstFailure(erasers.map(async (erase) => erase(accountId, identity)));
}
