import type { Database } from '@/platform/database';

/**
 * Opens and prepares a database when it is first needed. After a failure the next one tries again,
 * and where a damaged file had to be deleted, a new one takes its place.
 */
export function lazyDatabase(
  open: () => Promise<Database>,
  prepare: (database: Database) => Promise<void>,
): () => Promise<Database> {
  let opening: Promise<Database> | undefined;

  async function openPrepared(): Promise<Database> {
    const database = await open();
    try {
      await prepare(database);
      return database;
    } catch (error) {
      await database.close().catch(() => {});
      if (database.isLost()) return openPrepared();
      throw error;
    }
  }

  return async function connect(): Promise<Database> {
    const latest = (opening ??= openPrepared());
    const database = await latest.catch(() => undefined);
    if (database && !database.isLost()) return database;
    if (opening === latest) opening = undefined;
    return database ? connect() : latest;
  };
}
