/*
 * Words everything the key pages say about API keys: fixed warnings, what a key reaches, when it
 * was used and ends, and how many keys outlive a sign-out. The functions take the current time as
 * an argument instead of reading a clock, so a caller can judge all its keys by the same moment.
 */
import { apiKeyActive, type ApiKeyMetadata } from '@/domain';
import { capitalized, counted, dateFormatter } from '@/presentation';

export const realCallsWarning = 'A key with call access can place real calls from your numbers.';
export const apiKeysIntro = `Let your own agents use this account without the app. ${realCallsWarning}`;
export const revokeWarning = 'Agents using this key stop working immediately.';
export const shownOnceNote = 'This is the only time it is shown. Store it somewhere safe.';
/**
 * Used when a create request fails without a status from the service, which leaves open whether
 * the key was made.
 */
export const keyMayExist =
  'Your connection failed, so this key may exist without its text. Look at your API keys, and revoke it before you create another.';
export const createdAnnouncement = 'Key created. Copy it now; it is shown once.';

/**
 * Keyed by the part of a scope before the colon.
 */
const resourceWords = new Map([
  ['calls', 'calls'],
  ['recordings', 'recordings'],
  ['tasks', 'tasks'],
  ['messages', 'messages'],
  ['inbound', 'incoming'],
]);

/** "Calls, tasks and messages". */
export function apiKeyReach(scopes: readonly string[]): string {
  // The set merges scopes of one resource: `calls:write`, `calls:read` and `recordings:read` give
  // "calls" and "recordings". A resource missing from the map keeps its whole scope, so
  // `faxes:read` is still shown.
  const words = [
    ...new Set(scopes.map((scope) => resourceWords.get(scope.split(':')[0] ?? '') ?? scope)),
  ];
  // Taking the last word off leaves the others for the commas, which makes "Calls and recordings"
  // from two words. An empty list ends as an empty text.
  const last = words.pop() ?? '';
  return capitalized(words.length > 0 ? `${words.join(', ')} and ${last}` : last);
}

/**
 * The locale is fixed to match the English sentences around the date.
 */
const keyDate = (time: number) =>
  dateFormatter({ month: 'short', day: 'numeric', year: 'numeric' }, 'en-US').format(time);

/**
 * A key without an expiry is answered before its activity is checked. A key whose expiry equals
 * `now` already reads "Expired".
 */
export function apiKeyStatus(key: ApiKeyMetadata, now: number): string {
  const { lastUsedAt, expiresAt } = key;
  const use = lastUsedAt === undefined ? 'Never used' : `Last used ${keyDate(lastUsedAt)}`;
  if (expiresAt === undefined) return `${use} · No expiry`;
  return apiKeyActive(key, now) ? `${use} · Expires ${keyDate(expiresAt)}` : `${use} · Expired`;
}

export function apiKeyRow(key: ApiKeyMetadata, now: number) {
  return {
    id: key.keyId,
    title: key.name,
    detail: `${key.prefix}… · ${apiKeyReach(key.scopes)}\n${apiKeyStatus(key, now)}`,
    expired: !apiKeyActive(key, now),
  };
}

export function activeApiKeyCount(keys: readonly ApiKeyMetadata[], now: number): number {
  return keys.filter((key) => apiKeyActive(key, now)).length;
}

/**
 * Undefined for no active keys lets a caller leave the note out. The verb and the pronoun follow
 * the count.
 */
export function activeKeysNote(count: number): string | undefined {
  if (count === 0) return undefined;
  const [keep, them] = count === 1 ? ['keeps', 'it'] : ['keep', 'them'];
  return `Your ${counted(count, 'active API key')} ${keep} working. Revoke ${them} in API keys to cut off access.`;
}

/**
 * The text says "above", so it must be placed below the list of keys, as `ApiKeysSettings` does.
 */
export function apiKeysAfterSignOut(keys: readonly ApiKeyMetadata[], now: number) {
  const count = activeApiKeyCount(keys, now);
  if (count === 0) return undefined;
  return `Signing out other devices leaves your ${counted(count, 'active API key')} working. Revoke ${count === 1 ? 'it' : 'them'} above to cut off access.`;
}
