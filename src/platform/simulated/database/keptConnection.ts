import type { Connection } from '../../queuedDatabase';
import { openKeptFiles } from './keptFiles';
import { openSqlJsConnection } from './sqlJsConnection';

/** The database lives in memory; its file is kept, and found again. */
export async function openConnection(name: string): Promise<Connection> {
  const files = await openKeptFiles();
  return openSqlJsConnection(await files.read(name), (file) => files.write(name, file));
}
