/** The files of the browser's databases lie in IndexedDB, so that a reload finds everything. */
export async function openKeptFiles() {
  const opening = indexedDB.open('zandle', 1);
  // Runs only when the browser has no database of this version yet. The store has no key path, so
  // each `put` must pass the file's name as its key.
  opening.onupgradeneeded = () => opening.result.createObjectStore('files');
  const storage = await settled(opening);
  const files = (mode: IDBTransactionMode) =>
    storage.transaction('files', mode).objectStore('files');

  function change(make: (store: IDBObjectStore) => unknown): Promise<unknown> {
    const store = files('readwrite');
    make(store);
    // Waits for the whole transaction and not just for the request, since a request can succeed
    // and its transaction still abort.
    return completed(store.transaction);
  }

  return {
    // A name that was never written gives undefined, which opens as a new, empty database.
    read: (name: string): Promise<Uint8Array | undefined> => settled(files('readonly').get(name)),
    write: (name: string, file: Uint8Array) => change((store) => store.put(file, name)),
    remove: (name: string) => change((store) => store.delete(name)),
  };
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
    // A failed request that nobody handles aborts its transaction, so this covers both kinds of
    // failure.
    transaction.onabort = () => reject(transaction.error);
  });
}
