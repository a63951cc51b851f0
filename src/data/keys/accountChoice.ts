import { keyValueStorage } from '@/platform/keyValueStorage';
import { workspaceCacheStore } from '../storage/workspaceCacheStore';

const choiceKey = (accountId: string) => `vizez-account-choice:${accountId}`;

/**
 * Whether the user had more than one account to choose from when their accounts were last read. Home
 * asks before its first frame, as a heading that came later would push its rows down.
 */
export function hadAccountChoice(accountId: string): boolean {
  try {
    return keyValueStorage.getItemSync(choiceKey(accountId)) !== null;
  } catch {
    return false;
  }
}

export function keepAccountChoice(accountId: string, hasChoice: boolean): void {
  const { setItem, removeItem } = workspaceCacheStore;
  const key = choiceKey(accountId);
  (hasChoice ? setItem(key, 'yes') : removeItem(key)).catch(() => {});
}

export const isAccountChoiceKey = (accountId: string) => (key: string) =>
  key === choiceKey(accountId);
