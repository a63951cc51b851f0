import type initSqlJs from 'sql.js';
import type { Database as SqlJs } from 'sql.js';
import type { Database, SqlValue } from './database';

// This form carries the engine inside the script, so nothing has to find a second file.
const loadEngine = () =>
  import('sql.js/dist/sql-wasm-inline.js').then((loaded) =>
    ((loaded as { default: typeof initSqlJs }).default ?? loaded)(),
  );

/** The same dialect as the phone's database, in memory: for tests, and kept by the browser. */
export async function openSqlJsDatabase(
  saved?: Uint8Array,
  onWrite: (read: () => Uint8Array) => void = () => {},
): Promise<Database> {
  const engine = await loadEngine();
  const database: SqlJs = new engine.Database(saved);
  let open = 0;
  const written = () => {
    // Reading the file out would end an open transaction.
    if (open === 0) onWrite(() => database.export());
  };

  return {
    exec: async (sql) => {
      database.exec(sql);
      written();
    },
    run: async (sql, values = []) => {
      database.run(sql, values);
      written();
    },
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
    transaction: async (work) => {
      database.run('BEGIN');
      open += 1;
      try {
        const result = await work();
        database.run('COMMIT');
        return result;
      } catch (error) {
        database.run('ROLLBACK');
        throw error;
      } finally {
        open -= 1;
        written();
      }
    },
    close: async () => database.close(),
  };
}
