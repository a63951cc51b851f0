import type * as Phone from './database';
import { simulatedDatabase } from './simulated/database/simulatedDatabase';
import { openConnection } from './simulated/database/workerConnection';

export const openDatabase: typeof Phone.openDatabase = async (name) =>
  simulatedDatabase(await openConnection(name));
