import type { Database } from '@/platform/database';

/**
 * A deleted row stays readable in the file and its log until its place is needed. This writes both
 * anew without it. That takes free space, and the rows are deleted even where there is none.
 */
export const dropDeletedRows = (database: Database): Promise<void> =>
  database.exec('VACUUM; PRAGMA wal_checkpoint(TRUNCATE);').catch(() => {});
