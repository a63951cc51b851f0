import type { SecureStorage, SecureStorageOptions } from '@/platform/secureStorage';
import { COOKIE_KEY, SESSION_COPY_KEY } from './endpointStorage';

const MARKER_KEY = 'vizez-auth-endpoint-v2';
const OLDER_MARKER_KEY = 'vizez-auth-endpoint';
export const legacyPairingCredentialKey = 'vizez-connection';

const credentialKeys = [COOKIE_KEY, SESSION_COPY_KEY];

/**
 * Readies the secure store for one service address: credentials of older app versions, which were
 * bound to no address, and those of the address used before are emptied at once and deleted when the
 * returned promise resolves. Emptied first, nothing usable stays behind when a deletion fails.
 */
export function prepareNativeCredentialStorage(
  store: SecureStorage,
  namespace: string,
  options: SecureStorageOptions,
): Promise<void> {
  if (!isEndpointNamespace(namespace)) throw new Error('Invalid endpoint credential namespace.');

  const marker = store.getItem(MARKER_KEY, options) ?? store.getItem(OLDER_MARKER_KEY, options);
  const left = [options];
  if (marker && marker !== namespace && isEndpointNamespace(marker)) {
    left.unshift({ ...options, keychainService: marker });
  }
  for (const place of left) for (const key of credentialKeys) store.setItem(key, '{}', place);
  store.setItem(legacyPairingCredentialKey, '', options);
  store.setItem(MARKER_KEY, namespace, options);

  return Promise.all([
    ...left.flatMap((place) => credentialKeys.map((key) => store.deleteItemAsync(key, place))),
    store.deleteItemAsync(legacyPairingCredentialKey, options),
    store.deleteItemAsync(OLDER_MARKER_KEY, options),
  ]).then(() => undefined);
}

/** The same, where a failing store must not keep the app from starting. */
export async function safelyPrepareNativeCredentialStorage(
  ...given: Parameters<typeof prepareNativeCredentialStorage>
): Promise<void> {
  try {
    await prepareNativeCredentialStorage(...given);
  } catch {
    // Whatever entries remain are dealt with at the next start.
  }
}

function isEndpointNamespace(name: string): boolean {
  return /^vizez-auth-(v2-)?endpoint-[0-9a-f]+$/.test(name);
}
