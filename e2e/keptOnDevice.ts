import type { Page } from '@playwright/test';

export const keptValues = (page: Page) => page.evaluate(() => JSON.stringify(localStorage));

/**
 * The bytes of the databases, in which a deleted row can still be read. The browser writes them out
 * a moment after the rows show.
 */
export const keptFiles = (page: Page) =>
  page.evaluate(async () => {
    const settled = <Result>(request: IDBRequest<Result>) =>
      new Promise<Result>((resolve) => (request.onsuccess = () => resolve(request.result)));
    const database = await settled(indexedDB.open('zandle'));
    const files = await settled(database.transaction('files').objectStore('files').getAll());
    return new Blob(files).text();
  });

/** Spoils what stands in a database's file from a byte on. The app is to be closed, or keeps it anew. */
export const spoilFile = (page: Page, name: string, from: number) =>
  page.evaluate(
    async ([key, start]) => {
      const settled = <Result>(request: IDBRequest<Result>) =>
        new Promise<Result>((resolve) => (request.onsuccess = () => resolve(request.result)));
      const database = await settled(indexedDB.open('zandle'));
      const files = database.transaction('files', 'readwrite').objectStore('files');
      const file: Uint8Array = await settled(files.get(key));
      await settled(files.put(file.fill(7, start), key));
    },
    [name, from] as const,
  );
