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
