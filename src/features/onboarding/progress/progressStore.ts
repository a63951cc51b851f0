import { workspaceCacheStore, type AccountKeyOwner } from '@/data';
import { sameData } from '@/domain';
import { createStore } from '@/state';
import { parseLegacyProgress, parseProgress } from './parseProgress';
import type { HeldProgress, OnboardingProgress } from './progressRecord';

const currentKey = (accountId: string) => `vizez-onboarding-v2:${accountId}`;
const legacyKey = (accountId: string) => `vizez-onboarding-v1:${accountId}`;

const held = createStore<Readonly<Record<string, HeldProgress>>>({});
const loads = new Map<string, Promise<unknown>>();
/** The accounts that are being wiped, each with its latest wipe. */
const blocked = new Map<string, Promise<unknown>>();

function hold(accountId: string, progress: HeldProgress): void {
  held.set((all) => ({ ...all, [accountId]: progress }));
}

export const subscribeProgress = held.subscribe;

export function progressOf(accountId: string): HeldProgress {
  return held.get()[accountId];
}

export function loadProgress(accountId: string): void {
  if (progressOf(accountId) !== undefined || loads.has(accountId) || blocked.has(accountId)) return;
  const load = readStored(accountId)
    .catch(() => null)
    .then((stored) => {
      if (loads.get(accountId) !== load) return;
      loads.delete(accountId);
      // What was saved meanwhile is newer.
      if (progressOf(accountId) === undefined) hold(accountId, stored);
    });
  loads.set(accountId, load);
}

async function readStored(accountId: string): Promise<OnboardingProgress | null> {
  const current = await workspaceCacheStore.getItem(currentKey(accountId));
  if (current) return parseProgress(current);
  return parseLegacyProgress(await workspaceCacheStore.getItem(legacyKey(accountId)));
}

/** Every screen sees it at once. Should the write fail, it still holds until the app ends. */
export function saveProgress(accountId: string, progress: OnboardingProgress): void {
  if (blocked.has(accountId) || sameData(progressOf(accountId), progress)) return;
  // Before the listeners, one of which may save something newer.
  workspaceCacheStore.setItem(currentKey(accountId), JSON.stringify(progress)).catch(() => {});
  hold(accountId, progress);
}

/** Nothing of the account is held, read or written until its wipe is over. */
export function forgetOnboardingProgress(accountId: string, wipe: Promise<unknown>): void {
  blocked.set(accountId, wipe);
  loads.delete(accountId);
  hold(accountId, undefined);
  const unblock = () => blocked.get(accountId) === wipe && blocked.delete(accountId);
  wipe.then(unblock, unblock);
}

export function isAccountOnboardingKey(accountId: string): (key: string) => boolean {
  return (key) => key === currentKey(accountId) || key === legacyKey(accountId);
}

export const onboardingKeyOwner: AccountKeyOwner = {
  forget: (accountId, _identity, deleted) => forgetOnboardingProgress(accountId, deleted),
  keysOf: isAccountOnboardingKey,
};
