import { Storage } from 'expo-sqlite/kv-store';

/** Small texts under keys. The direct forms exist because the first frame needs some of them. */
export type KeyValueStorage = {
  getItemSync(key: string): string | null;
  setItemSync(key: string, value: string): void;
  removeItemSync(key: string): void;
  getItem(key: string): Promise<string | null>;
  setItem(key: string, value: string): Promise<void>;
  removeItem(key: string): Promise<void>;
  getAllKeys(): Promise<string[]>;
};

export const keyValueStorage: KeyValueStorage = Storage;
