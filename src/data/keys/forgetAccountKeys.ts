/*
 * Wipes the stored keys of one account. The owners of keys are first told to forget it, then the
 * writes under way are awaited, and only then are the keys listed and removed. A shared promise
 * tells the owners when this is over, so that they can hold new writes back until then.
 */
import { workspaceCacheStore } from '../storage/workspaceCacheStore';
import { allOrFirstFailure } from '../waiting/allOrFirstFailure';
import { isAccountChoiceKey } from './accountChoice';
import { forgetCellSettings, isAccountCellSettingsKey } from './cellSettings';
import { forgetContactResync, isAccountContactResyncKey } from './contactResync';
import { forgetContactSharingAnswers, isAccountContactSharingKey } from './contactSharing';
import { forgetFavoriteScopes, isAccountFavoritesKey } from './favorites';
import { forgetMatchReviews, isAccountMatchReviewKey } from './matchReviews';
import { forgetSenderReads, isAccountSenderReadsKey } from './senderReads';
import { forgetSentCommands, isAccountSentCommandsKey } from './sentCommands';
import { forgetUnsavedTexts, isAccountUnsavedTextKey } from './unsavedTexts';

/** Somebody who keeps keys of an account in the key-value store. */
export type AccountKeyOwner = {
  /** Told before anything is deleted; `deleted` resolves when the wipe is over, well or not. */
  forget?(accountId: string, identity: string, deleted: Promise<void>): void;
  /**
   * The test is given every key in the store, so it must match nothing but the account's own.
   */
  keysOf(accountId: string, identity: string): (key: string) => boolean;
};

const dataKeyOwners: readonly AccountKeyOwner[] = [
  { forget: forgetFavoriteScopes, keysOf: isAccountFavoritesKey },
  {
    // This one takes the promise as its second argument, so it can't be listed directly as the
    // others are.
    forget: (accountId, _identity, deleted) => forgetContactResync(accountId, deleted),
    keysOf: isAccountContactResyncKey,
  },
  { keysOf: isAccountChoiceKey },
  { forget: forgetCellSettings, keysOf: isAccountCellSettingsKey },
  { forget: forgetContactSharingAnswers, keysOf: isAccountContactSharingKey },
  { forget: forgetMatchReviews, keysOf: isAccountMatchReviewKey },
  { forget: forgetSenderReads, keysOf: isAccountSenderReadsKey },
  { forget: forgetSentCommands, keysOf: isAccountSentCommandsKey },
  { forget: forgetUnsavedTexts, keysOf: isAccountUnsavedTextKey },
];

/** Stops the writes of an account's keys at once, and deletes them when those in flight have landed. */
export async function forgetAccountKeys(
  accountId: string,
  identity: string,
  featureKeyOwners: readonly AccountKeyOwner[] = [],
): Promise<void> {
  const owners = [...dataKeyOwners, ...featureKeyOwners];
  let finish = () => {};
  // The executor runs at once, so `finish` is the real resolver before any owner is told.
  const deleted = new Promise<void>((resolve) => (finish = resolve));
  try {
    // No await comes before this loop, so the owners have been told by the time the caller gets
    // its promise.
    for (const owner of owners) owner.forget?.(accountId, identity, deleted);
    // A write that landed after the listing would be missed and outlive the wipe.
    await workspaceCacheStore.idle();
    const tests = owners.map((owner) => owner.keysOf(accountId, identity));
    const keys = await workspaceCacheStore.getAllKeys();
    const owned = keys.filter((key) => tests.some((owns) => owns(key)));
    await allOrFirstFailure(owned.map((key) => workspaceCacheStore.removeItem(key)));
  } finally {
    // Also after a failure, which still reaches the caller. Otherwise a contact resync that waits
    // for `deleted` before saving would hang.
    finish();
  }
}
