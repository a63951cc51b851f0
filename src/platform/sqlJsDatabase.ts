import type initSqlJs from 'sql.js';
import type { Database as SqlJs } from 'sql.js';
import { queuedDatabase, type Database, type SqlValue } from './queuedDatabase';
import { simulatedPhone } from './simulated/phone';

// This form carries the engine inside the script, so nothing has to find a second file.
const loadEngine = () =>
  import('sql.js/dist/sql-wasm-inline.js').then((loaded) =>
    ((loaded as { default: typeof initSqlJs }).default ?? loaded)(),
  );

const CHANGES_DATA = /\b(INSERT|UPDATE|DELETE|REPLACE)\b/i;

/**
 * The same dialect as the phone's database, in memory: for tests, and kept by the browser.
 * `onWrite` is handed a way to read the whole file, which gives nothing during a transaction.
 */
export async function openSqlJsDatabase(
  saved?: Uint8Array,
  onWrite: (read: () => Uint8Array | undefined) => void = () => {},
): Promise<Database> {
  const engine = await loadEngine();
  const database: SqlJs = new engine.Database(saved);
  let inTransaction = false;
  // Reading the file out would end an open transaction.
  const read = () => (inTransaction ? undefined : database.export());
  const write = (sql: string, statement: () => unknown) => {
    if (simulatedPhone.storageFails && CHANGES_DATA.test(sql)) {
      throw new Error('database or disk is full');
    }
    if (sql === 'COMMIT' || sql === 'ROLLBACK') inTransaction = false;
    statement();
    if (sql === 'BEGIN') inTransaction = true;
    if (!inTransaction) onWrite(read);
  };

  return queuedDatabase(
    {
      exec: async (sql) => write(sql, () => database.exec(sql)),
      run: async (sql, values = []) => write(sql, () => database.run(sql, values)),
      all: async <Row>(sql: string, values: SqlValue[] = []) => {
        const statement = database.prepare(sql, values);
        const rows: Row[] = [];
        try {
          while (statement.step()) rows.push(statement.getAsObject() as Row);
        } finally {
          statement.free();
        }
        return rows;
      },
    },
    async () => database.close(),
  );
}
