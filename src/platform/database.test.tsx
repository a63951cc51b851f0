/*
 * Checks which SQLite failures make the database count as lost, and that only those close and
 * delete its file, in that order.
 */
import { openDatabase } from './database';

const mockDone: string[] = [];

jest.mock('expo-sqlite', () => ({
  openDatabaseAsync: async () => ({
    // Fails with the statement as its message, so each row's text becomes the error.
    execAsync: (sql: string) => Promise.reject(new Error(`Error code 11: ${sql}`)),
    closeAsync: async () => void mockDone.push('closed'),
  }),
  deleteDatabaseAsync: async (name: string) => void mockDone.push(`${name} deleted`),
}));

test.each([
  ['file is not a database', true],
  ['database disk image is malformed', true],
  ['malformed database schema (notes)', true],
  ['database is locked', false],
  ['database or disk is full', false],
  ['no such table: malformed', false],
])('after "%s" the file is closed and deleted: %s', async (failure, isLost) => {
  // The rows share this list, so it is emptied for each.
  mockDone.length = 0;
  const database = await openDatabase('notes.db');
  await expect(database.exec(failure)).rejects.toThrow(failure);
  expect(database.isLost()).toBe(isLost);
  expect(mockDone).toEqual(isLost ? ['closed', 'notes.db deleted'] : []);
});
