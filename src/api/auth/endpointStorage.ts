import type { SecureStorage, SecureStorageOptions } from '@/platform/secureStorage';
import { vizezAuthenticationContract } from '@/domain';

export const vizezAuthenticationOptions = {
  scheme: 'vizez-app',
  storagePrefix: 'vizez-auth',
  cookiePrefix: vizezAuthenticationContract.cookiePrefix,
} as const;

export const COOKIE_KEY = `${vizezAuthenticationOptions.storagePrefix}_cookie`;
export const SESSION_COPY_KEY = `${vizezAuthenticationOptions.storagePrefix}_session_data`;

/** Secrets are readable after the first unlock and never leave this device. */
export const credentialOptions: SecureStorageOptions = { thisDeviceAfterFirstUnlock: true };

/**
 * The namespace of one service address, so that a build for another address neither sends nor reads
 * the first one's credentials.
 */
export function endpointStorageService(url: string): string {
  const codes = [...url].map((character) => character.charCodeAt(0));
  if (codes.some((code) => code > 127)) {
    throw new Error('The normalized API URL must contain only ASCII characters.');
  }
  const digits = codes.map((code) => code.toString(16).padStart(2, '0'));
  return `vizez-auth-v2-endpoint-${digits.join('')}`;
}

export type CredentialStorage = Pick<
  SecureStorage,
  'getItem' | 'setItem' | 'getItemAsync' | 'setItemAsync'
>;

/** Told of the stored cookies before and after a write; what it returns is called once that ends. */
export type CookieWriteHook = (before: string | null, after: string) => (() => void) | undefined;

/**
 * The secure store as seen by one namespace, which nobody else writes to. Its cookies are needed for
 * every request and each time the gate is drawn, so they are read from the store once.
 */
export function endpointBoundCredentialStorage(
  store: SecureStorage,
  namespace: string,
  options: SecureStorageOptions,
  onCookieWrite?: CookieWriteHook,
): CredentialStorage {
  const bound = { ...options, keychainService: namespace };
  let cookies: string | null | undefined;
  const beginWrite = (key: string, value: string) => {
    if (key !== COOKIE_KEY) return undefined;
    const endWrite = onCookieWrite?.(readOrNull(store, key, bound), value);
    return () => {
      // A write that failed may have changed the store all the same.
      cookies = undefined;
      endWrite?.();
    };
  };
  return {
    getItem: (key) => {
      if (key !== COOKIE_KEY) return store.getItem(key, bound);
      if (cookies === undefined) cookies = store.getItem(key, bound);
      return cookies;
    },
    getItemAsync: (key) => store.getItemAsync(key, bound),
    setItem: (key, value) => {
      const endWrite = beginWrite(key, value);
      try {
        store.setItem(key, value, bound);
      } finally {
        endWrite?.();
      }
    },
    setItemAsync: async (key, value) => {
      const endWrite = beginWrite(key, value);
      try {
        await store.setItemAsync(key, value, bound);
      } finally {
        endWrite?.();
      }
    },
  };
}

function readOrNull(store: SecureStorage, key: string, options: SecureStorageOptions) {
  try {
    return store.getItem(key, options);
  } catch {
    return null;
  }
}
