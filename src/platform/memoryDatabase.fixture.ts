/*
 * Opens a sql.js connection with the given arguments and wraps it as a simulated database, with a
 * callback that does nothing.
 */
import { simulatedDatabase } from './simulated/database/simulatedDatabase';
import { openSqlJsConnection } from './simulated/database/sqlJsConnection';

export async function openMemoryDatabase(...given: Parameters<typeof openSqlJsConnection>) {
  return simulatedDatabase(await openSqlJsConnection(...given), async () => {});
}
