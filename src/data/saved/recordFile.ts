import { createTurns } from '@/domain';
import type { Database } from '@/platform/database';
import { createForgetting } from '../storage/forgetting';
import { lazyDatabase } from '../storage/lazyDatabase';
import { prepareSchema } from './schema';

export type RecordFile = ReturnType<typeof createRecordFile>;

/** The one connection to the records of all accounts, and the one chain on which all its jobs run. */
export function createRecordFile(open: () => Promise<Database>) {
  return {
    connect: lazyDatabase(open, prepareSchema),
    inTurn: createTurns(),
    forgetting: createForgetting(),
  };
}
