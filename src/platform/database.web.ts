import type { Database } from './database';
import { openSqlJsDatabase } from './sqlJsDatabase';

export type { Database, SqlValue, Statements } from './database';

/** Saving copies the whole file and holds up the page, so a large one is saved less often. */
const saveAfterMs = (bytes: number) => Math.max(50, bytes / 10_000);

/** The database lives in memory; its file is kept in IndexedDB, so that a reload finds everything. */
export async function openDatabase(name: string): Promise<Database> {
  const files = await openFiles();
  const saved: Uint8Array | undefined = await settled(
    files.transaction('files').objectStore('files').get(name),
  );
  let bytes = saved?.length ?? 0;
  let unsaved: (() => Uint8Array | undefined) | undefined;
  const save = () => {
    // A transaction that is under way asks for another save at its end.
    const file = unsaved?.();
    unsaved = undefined;
    if (!file) return;
    bytes = file.length;
    files.transaction('files', 'readwrite').objectStore('files').put(file, name);
  };
  addEventListener('pagehide', save);
  const database = await openSqlJsDatabase(saved, (read) => {
    if (!unsaved) setTimeout(save, saveAfterMs(bytes));
    unsaved = read;
  });
  return {
    ...database,
    close: async () => {
      // Whatever was asked before must be in the file.
      await database.all('SELECT 1');
      save();
      removeEventListener('pagehide', save);
      await database.close();
    },
  };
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
