import type { Database } from '@/platform/database';

/** Opens and prepares a database when it is first needed. After a failure the next one tries again. */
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
      throw error;
    }
  }

  return () =>
    (opening ??= openPrepared().catch((error: unknown) => {
      opening = undefined;
      throw error;
    }));
}
