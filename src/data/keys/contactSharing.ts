import { accountScopePrefix, createScopeForgetting } from '../storage/scopeForgetting';
import type { KeyValueStore } from '../storage/workspaceCacheStore';

const answerKey = (scope: string) => `vizez-contact-sharing-prompt:${scope}`;

const forgetting = createScopeForgetting();

/** Whether the owner has answered, on this device, the question about sharing its contacts. */
export async function readContactSharingAnswered(
  store: KeyValueStore,
  scope: string,
): Promise<boolean> {
  await forgetting.settled(scope);
  forgetting.admit(scope);
  return (await store.getItem(answerKey(scope))) !== null;
}

export async function rememberContactSharingAnswered(
  store: KeyValueStore,
  scope: string,
): Promise<void> {
  if (!forgetting.refused(scope)) await store.setItem(answerKey(scope), 'answered');
}

const SHARED_AT_SIGN_OUT = 'shared at sign-out';

/**
 * Notes, in place of the answer, that a sign-out is about to take back what is shared. It goes with
 * the account: whoever still finds it is signed in, and shares again. A new answer replaces it.
 */
export async function noteSharedAtSignOut(store: KeyValueStore, scope: string): Promise<void> {
  if (!forgetting.refused(scope)) await store.setItem(answerKey(scope), SHARED_AT_SIGN_OUT);
}

export async function wasSharedAtSignOut(store: KeyValueStore, scope: string): Promise<boolean> {
  await forgetting.settled(scope);
  return (await store.getItem(answerKey(scope))) === SHARED_AT_SIGN_OUT;
}

export const forgetContactSharingAnswers = forgetting.forget;

export function isAccountContactSharingKey(accountId: string) {
  return (key: string): boolean => key.startsWith(answerKey(accountScopePrefix(accountId)));
}

export function contactSharingPromptVisible(facts: {
  /** And the device knows its id. */
  connected: boolean;
  hasVoiceLine: boolean;
  screeningCallers: boolean;
  /** This device shares its contacts already. */
  shared: boolean;
  /** Unknown while it is being read. */
  answered: boolean | null | undefined;
}): boolean {
  const { connected, hasVoiceLine, screeningCallers, shared, answered } = facts;
  return connected && hasVoiceLine && screeningCallers && !shared && answered === false;
}

export const unsharedContactsNote = 'Contacts not shared from this device are screened too.';

export function screeningFootnote(screening: boolean, shared: boolean): string {
  if (!screening) {
    return 'Every caller rings you first. Turn on to have your assistant talk to callers not in Contacts first.';
  }
  const rule = 'Contacts ring you directly. Everyone else talks to your assistant first.';
  return shared ? rule : `${rule} ${unsharedContactsNote}`;
}
