import type { Connection } from '../../queuedDatabase';
import { openSqlJsConnection } from './sqlJsConnection';

/** The database lives in memory; its file is kept in IndexedDB, so that a reload finds everything. */
export async function openConnection(name: string): Promise<Connection> {
  const opening = indexedDB.open('zandle', 1);
  opening.onupgradeneeded = () => opening.result.createObjectStore('files');
  const storage = await settled(opening);
  const files = (mode: IDBTransactionMode) =>
    storage.transaction('files', mode).objectStore('files');

  return openSqlJsConnection(await settled(files('readonly').get(name)), (file) => {
    const store = files('readwrite');
    store.put(file, name);
    return completed(store.transaction);
  });
}

function settled<T>(request: IDBRequest<T>): Promise<T> {
  return new Promise((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error);
  });
}

function completed(transaction: IDBTransaction): Promise<unknown> {
  return new Promise((resolve, reject) => {
    transaction.oncomplete = resolve;
    transaction.onabort = () => reject(transaction.error);
  });
}
