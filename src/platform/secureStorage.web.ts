/*
 * Offers the same interface in a browser, over `browserStorage`. Each call opens the storage for
 * its namespace anew, so nothing is shared between calls here.
 */
import { browserStorage } from './browserStorage';
import type { SecureStorage, SecureStorageOptions } from './secureStorage';

export type { SecureStorage, SecureStorageOptions } from './secureStorage';

/**
 * A `keychainService` of `pin` gives the prefix `secure:pin:`. `thisDeviceAfterFirstUnlock` has no
 * effect here.
 */
const namespace = ({ keychainService = '' }: SecureStorageOptions = {}) =>
  browserStorage(`secure:${keychainService}:`);

/** The browser has no safe of its own: only the sandbox runs here. */
export const secureStorage: SecureStorage = {
  getItem: (key, options) => namespace(options).getItemSync(key),
  setItem: (key, value, options) => namespace(options).setItemSync(key, value),
  getItemAsync: (key, options) => namespace(options).getItem(key),
  setItemAsync: (key, value, options) => namespace(options).setItem(key, value),
  deleteItemAsync: (key, options) => namespace(options).removeItem(key),
};
