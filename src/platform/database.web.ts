/*
 * Opens a connection by name for the simulated database; the kept files are opened only once the
 * removal is called for.
 */
import type * as Phone from './database';
import { openKeptFiles } from './simulated/database/keptFiles';
import { simulatedDatabase } from './simulated/database/simulatedDatabase';
import { openConnection } from './simulated/database/workerConnection';

export const openDatabase: typeof Phone.openDatabase = async (name) =>
  simulatedDatabase(await openConnection(name), async () => (await openKeptFiles()).remove(name));
