/*
 * Wraps a connection so that data changes fail while the phone's storage counts as full, then
 * hands it to the queue. Reads and closing go straight through.
 */
import { queuedDatabase, type Connection, type Database } from '../../queuedDatabase';
import { simulatedPhone } from '../phone';

/**
 * Matches whole words only, so BEGIN and ROLLBACK pass even when the storage is full, and a column
 * such as updated_at doesn't count.
 */
const CHANGES_DATA = /\b(INSERT|UPDATE|DELETE|REPLACE)\b/i;

/** A database of the simulated phone, whose storage can be made to be full. */
export function simulatedDatabase(
  connection: Connection,
  deleteFile: () => Promise<unknown>,
): Database {
  const unlessFull = (sql: string, write: () => Promise<void>) =>
    simulatedPhone.storageFails && CHANGES_DATA.test(sql)
      ? Promise.reject(new Error('database or disk is full'))
      : write();
  const fallible: Connection = {
    exec: (sql) => unlessFull(sql, () => connection.exec(sql)),
    run: (sql, values) => unlessFull(sql, () => connection.run(sql, values)),
    all: (sql, values) => connection.all(sql, values),
    close: () => connection.close(),
  };
  return queuedDatabase(fallible, deleteFile);
}
