import { z } from 'zod';
import { decode, parsedJson } from '@/domain';
import { accountScopePrefix, createScopeForgetting } from '../storage/scopeForgetting';
import { workspaceCacheStore } from '../storage/workspaceCacheStore';

/** What was typed for a setting, and the stored value that it was to replace. */
const UnsavedText = z.object({ value: z.string(), shown: z.string() });
export type UnsavedText = z.infer<typeof UnsavedText>;

const forgetting = createScopeForgetting();
const textKey = (scope: string, field: string) => `vizez_unsaved_text_${scope}|${field}`;

/**
 * A setting's text that was on its way to the service when the app ended. `scope` is the account's
 * workspace identity.
 */
export async function readUnsavedText(
  scope: string,
  field: string,
): Promise<UnsavedText | undefined> {
  await forgetting.settled(scope);
  forgetting.admit(scope);
  const stored = await workspaceCacheStore.getItem(textKey(scope, field));
  return decode(UnsavedText, parsedJson(stored ?? ''));
}

export async function keepUnsavedText(scope: string, field: string, text: UnsavedText) {
  if (forgetting.refused(scope)) return;
  await workspaceCacheStore.setItem(textKey(scope, field), JSON.stringify(text));
}

export const dropUnsavedText = (scope: string, field: string) =>
  workspaceCacheStore.removeItem(textKey(scope, field));

export const forgetUnsavedTexts = forgetting.forget;

export function isAccountUnsavedTextKey(accountId: string, identity: string) {
  return (key: string): boolean =>
    key.startsWith(textKey(identity, '')) ||
    key.startsWith(`vizez_unsaved_text_${accountScopePrefix(accountId)}`);
}
