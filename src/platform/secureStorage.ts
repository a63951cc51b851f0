/*
 * Puts the app's own storage interface over expo-secure-store. Each method passes its key and
 * value on unchanged and has `native` translate the options.
 */
import * as SecureStore from 'expo-secure-store';

/**
 * An item is found again only under the `keychainService` it was written with, so reading and
 * deleting need the same one as writing.
 */
export type SecureStorageOptions = {
  /** The namespace; none means the default one. */
  keychainService?: string;
  /** Readable after the first unlock, and never carried to another device. */
  thisDeviceAfterFirstUnlock?: boolean;
};

/** Secrets, kept apart by namespace. */
export type SecureStorage = {
  /**
   * The two synchronous methods hold up the JavaScript thread until the store has answered.
   */
  getItem(key: string, options?: SecureStorageOptions): string | null;
  setItem(key: string, value: string, options?: SecureStorageOptions): void;
  getItemAsync(key: string, options?: SecureStorageOptions): Promise<string | null>;
  setItemAsync(key: string, value: string, options?: SecureStorageOptions): Promise<void>;
  deleteItemAsync(key: string, options?: SecureStorageOptions): Promise<void>;
};

/**
 * An undefined field leaves the choice to the library's default.
 */
const native = ({ keychainService, thisDeviceAfterFirstUnlock }: SecureStorageOptions = {}) => ({
  keychainService,
  keychainAccessible: thisDeviceAfterFirstUnlock
    ? SecureStore.AFTER_FIRST_UNLOCK_THIS_DEVICE_ONLY
    : undefined,
});

export const secureStorage: SecureStorage = {
  getItem: (key, options) => SecureStore.getItem(key, native(options)),
  setItem: (key, value, options) => SecureStore.setItem(key, value, native(options)),
  getItemAsync: (key, options) => SecureStore.getItemAsync(key, native(options)),
  setItemAsync: (key, value, options) => SecureStore.setItemAsync(key, value, native(options)),
  deleteItemAsync: (key, options) => SecureStore.deleteItemAsync(key, native(options)),
};
