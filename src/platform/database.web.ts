import type { Database } from './database';
import { openSqlJsDatabase } from './sqlJsDatabase';

export type { Database, SqlValue } from './database';

const SAVE_AFTER_MS = 50;

/** The database lives in memory; its file is kept in IndexedDB, so that a reload finds everything. */
export async function openDatabase(name: string): Promise<Database> {
  const files = await openFiles();
  const saved = await settled(files.transaction('files').objectStore('files').get(name));
  let unsaved: (() => Uint8Array) | undefined;
  const save = () => {
    if (!unsaved) return;
    const file = unsaved();
    unsaved = undefined;
    files.transaction('files', 'readwrite').objectStore('files').put(file, name);
  };
  addEventListener('pagehide', save);
  return openSqlJsDatabase(saved as Uint8Array | undefined, (read) => {
    if (!unsaved) setTimeout(save, SAVE_AFTER_MS);
    unsaved = read;
  });
}

function openFiles(): Promise<IDBDatabase> {
  const request = indexedDB.open('zandle', 1);
  request.onupgradeneeded = () => request.result.createObjectStore('files');
  return settled(request);
}

function settled<T>(request: IDBRequest<T>): Promise<T> {
  return new Promise((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error);
  });
}
