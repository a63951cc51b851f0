/*
 * Runs the store on a real SQLite engine, sql.js, behind a mock of expo-sqlite. The mock shares
 * one connection among all who open the file and counts them, so closing too often or deleting too
 * early fails. Each start makes a new connection, from a file's bytes if given, and loads the
 * store afresh.
 */
import initSqlJs, { type Database } from 'sql.js';
import type * as Store from './keyValueStorage';

let mockConnection: Database;
let mockUsers = 0;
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
      // Gives way before the query, so that a direct read can come in the middle of a background
      // opening.
      await mockThread();
      mockConnection.exec(query);
    },
    closeSync() {
      // The store closes once more than it opened to clear a leftover connection, and takes this
      // error to mean that there was none.
      if (mockUsers === 0) throw new Error('The database is closed.');
      mockUsers -= 1;
    },
    runSync: (query: string, ...values: string[]) => void mockConnection.run(query, values),
    getFirstSync: (query: string, ...values: string[]) => first(query, values),
    getFirstAsync: async (query: string, ...values: string[]) => first(query, values),
    withTransactionSync(task: () => void) {
      try {
        mockConnection.exec('BEGIN');
        task();
        mockConnection.exec('COMMIT');
      } catch (failure) {
        mockConnection.exec('ROLLBACK');
        throw failure;
      }
    },
    async withTransactionAsync(task: () => Promise<void>) {
      mockConnection.exec('BEGIN');
      await task();
      mockConnection.exec('COMMIT');
    },
  };
  function openDatabaseSync() {
    mockUsers += 1;
    return database;
  }
  return {
    openDatabaseSync,
    openDatabaseAsync: async () => openDatabaseSync(),
    deleteDatabaseSync() {
      if (mockUsers > 0) throw new Error('The database is open.');
      // A connection made without bytes is an empty database, as after a deletion.
      mockConnection = new (mockConnection.constructor as new () => Database)();
    },
  };
});

async function startWith(file?: Uint8Array) {
  const { Database: Connection } = await initSqlJs();
  mockConnection = new Connection(file);
  mockUsers = 0;
  // The store remembers in a module variable that it is open. Only a fresh module opens the new
  // connection.
  jest.resetModules();
  return jest.requireActual<typeof Store>('./keyValueStorage').keyValueStorage;
}

test('a direct read succeeds while the store is opening for another', async () => {
  const store = await startWith();
  const read = store.getItem('a');
  // Lets one round of timers pass, so the first read is under way when the direct one comes.
  await mockThread();
  expect(store.getItemSync('b')).toBeNull();
  expect(await read).toBeNull();
});

test.each([0, 512, 4096])(
  'a file damaged from byte %i on makes room for a new one',
  async (from) => {
    (await startWith()).setItemSync('a', 'kept');
    // The bytes are exported before startWith replaces the connection. For 512, bytes 0 to 511
    // become 0 and byte 512 becomes 7.
    const store = await startWith(
      mockConnection
        .export()
        .fill(0, from)
        .fill(7, from, from + 1),
    );
    // The old text went with the damaged file. The writes that follow show that the new one works.
    expect(store.getItemSync('a')).toBeNull();
    store.setItemSync('a', 'kept again');
    expect(await store.getItem('a')).toBe('kept again');
  },
);
