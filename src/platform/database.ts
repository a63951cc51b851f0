import { openDatabaseAsync } from 'expo-sqlite';
import { queuedDatabase, type Database } from './queuedDatabase';

export type { Database, SqlValue, Statements } from './queuedDatabase';

export async function openDatabase(name: string): Promise<Database> {
  const database = await openDatabaseAsync(name);
  return queuedDatabase({
    exec: (sql) => database.execAsync(sql),
    run: async (sql, values = []) => {
      await database.runAsync(sql, values);
    },
    all: (sql, values = []) => database.getAllAsync(sql, values),
    close: () => database.closeAsync(),
  });
}
