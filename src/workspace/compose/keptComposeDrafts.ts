import { type ComposeDrafts, createComposeDrafts } from './composeDrafts';

/** Those of one person, by account. Android may end the app's view while somebody is writing. */
let kept = { ownerId: '', byAccount: new Map<string, ComposeDrafts>() };

/** What is being written in an account, also before the view that asks. */
export function composeDraftsOf(ownerId: string, accountId: string): ComposeDrafts {
  if (kept.ownerId !== ownerId) kept = { ownerId, byAccount: new Map() };
  const drafts = kept.byAccount.get(accountId) ?? createComposeDrafts();
  kept.byAccount.set(accountId, drafts);
  return drafts;
}

export function forgetComposeDrafts(ownerId: string): void {
  if (kept.ownerId === ownerId) kept = { ownerId: '', byAccount: new Map() };
}
