/*
 * Opens an SQLite file and fits it to the Connection that queuedDatabase works with. The deletion
 * is handed over as a function, so opening deletes nothing.
 */
import { deleteDatabaseAsync, openDatabaseAsync } from 'expo-sqlite';
import { queuedDatabase, type Connection, type Database } from './queuedDatabase';

export type { Database, SqlValue, Statements } from './queuedDatabase';

export async function openDatabase(name: string): Promise<Database> {
  const database = await openDatabaseAsync(name);
  const connection: Connection = {
    exec: (sql) => database.execAsync(sql),
    // Awaits the write but drops its result, as run gives nothing back.
    run: async (sql, values = []) => {
      await database.runAsync(sql, values);
    },
    all: (sql, values = []) => database.getAllAsync(sql, values),
    close: () => database.closeAsync(),
  };
  return queuedDatabase(connection, () => deleteDatabaseAsync(name));
}
