import { openDatabaseAsync, type SQLiteBindParams } from 'expo-sqlite';

export type SqlValue = string | number | null;

/** One SQL database file of the device. Statements run one after another, in the order given. */
export type Database = {
  /** Runs statements that take no values and give no rows. */
  exec(sql: string): Promise<void>;
  run(sql: string, values?: SqlValue[]): Promise<void>;
  all<Row>(sql: string, values?: SqlValue[]): Promise<Row[]>;
  /** Everything the work writes stands or falls together. */
  transaction<T>(work: () => Promise<T>): Promise<T>;
  close(): Promise<void>;
};

export async function openDatabase(name: string): Promise<Database> {
  const database = await openDatabaseAsync(name);
  return {
    exec: (sql) => database.execAsync(sql),
    run: async (sql, values = []) => {
      await database.runAsync(sql, values as SQLiteBindParams);
    },
    all: (sql, values = []) => database.getAllAsync(sql, values as SQLiteBindParams),
    transaction: async (work) => {
      let result: Awaited<ReturnType<typeof work>>;
      await database.withTransactionAsync(async () => {
        result = await work();
      });
      return result!;
    },
    close: () => database.closeAsync(),
  };
}
