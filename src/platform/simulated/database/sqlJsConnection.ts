// This form carries the engine inside the script, so nothing has to find a second file.
import initSqlJs from 'sql.js/dist/sql-wasm-inline.js';
import type { Connection, SqlValue } from '../../queuedDatabase';

const READ_REVISION = `
  SELECT total_changes(), schema_version, user_version
  FROM pragma_schema_version, pragma_user_version`;

/**
 * The same dialect as the phone's database, in memory. A write is answered once `keep` has stored
 * the file that it changed; within a transaction that is at its end.
 */
export async function openSqlJsConnection(
  saved?: Uint8Array,
  keep?: (file: Uint8Array) => Promise<unknown>,
): Promise<Connection> {
  const database = new (await initSqlJs()).Database(saved);
  const revision = () => String(database.exec(READ_REVISION)[0]?.values);
  let keptRevision: string | undefined;
  let inTransaction = false;

  async function write(sql: string, statement: () => unknown) {
    // Opening the file reads nothing: only the first statement finds out whether it is sound.
    keptRevision ??= revision();
    if (sql === 'COMMIT' || sql === 'ROLLBACK') inTransaction = false;
    statement();
    if (sql === 'BEGIN') inTransaction = true;
    // Reading the file out would end an open transaction.
    if (!keep || inTransaction || revision() === keptRevision) return;
    const file = database.export();
    keptRevision = revision();
    await keep(file);
  }

  return {
    exec: (sql) => write(sql, () => database.exec(sql)),
    run: (sql, values = []) => write(sql, () => database.run(sql, values)),
    async all<Row>(sql: string, values: SqlValue[] = []) {
      const statement = database.prepare(sql, values);
      const rows: Row[] = [];
      try {
        while (statement.step()) rows.push(statement.getAsObject() as Row);
      } finally {
        statement.free();
      }
      return rows;
    },
    close: async () => database.close(),
  };
}
