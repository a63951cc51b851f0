import initSqlJs, { type Database } from 'sql.js';
import { keyValueStorage } from './keyValueStorage';

let mockConnection: Database;
const mockThread = () => new Promise((resolve) => setTimeout(resolve));

// Both ways of opening the file give the phone's one connection to it.
jest.mock('expo-sqlite', () => {
  const first = (query: string, values?: string[]) => {
    const statement = mockConnection.prepare(query, values);
    const row = statement.step() ? statement.getAsObject() : null;
    statement.free();
    return row;
  };
  const database = {
    execSync: (query: string) => void mockConnection.exec(query),
    async execAsync(query: string) {
      await mockThread();
      mockConnection.exec(query);
    },
    getFirstSync: (query: string, ...values: string[]) => first(query, values),
    getFirstAsync: async (query: string, ...values: string[]) => first(query, values),
    withTransactionSync(task: () => void) {
      mockConnection.exec('BEGIN');
      task();
      mockConnection.exec('COMMIT');
    },
    async withTransactionAsync(task: () => Promise<void>) {
      mockConnection.exec('BEGIN');
      await task();
      mockConnection.exec('COMMIT');
    },
  };
  return { openDatabaseSync: () => database, openDatabaseAsync: async () => database };
});

test('a direct read succeeds while the store is opening for another', async () => {
  mockConnection = new (await initSqlJs()).Database();
  const read = keyValueStorage.getItem('a');
  await mockThread();
  expect(keyValueStorage.getItemSync('b')).toBeNull();
  expect(await read).toBeNull();
});
