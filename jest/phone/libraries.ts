// What the phone's libraries do in native code, done in Node. The app's own platform files stay as they are.
import { createHash, randomUUID } from 'node:crypto';
import { setTimeout as pause } from 'node:timers/promises';
import { runInThisContext } from 'node:vm';
import type initSqlJs from 'sql.js';
import type { SqlValue } from '@/platform/database';

/** Node's own: the preset's `fetch` has no network behind it. */
export const nodeFetch: typeof fetch = runInThisContext('fetch');

/**
 * Requests that have been sent and have not settled yet: `phoneFetch` puts them in and takes them
 * out, `answersArrived` waits until none is left.
 */
const underWay = new Set<Promise<unknown>>();

/** Node names itself a browser, which the sandbox hands its cookies under another name. */
export async function phoneFetch(url: string, init: RequestInit): Promise<Response> {
  const sent = nodeFetch(url, init);
  underWay.add(sent);
  // The entry goes when the request fails too. Otherwise a refused one would stay in the set and
  // `answersArrived` would loop forever. The error itself still reaches the caller.
  const response = await sent.finally(() => underWay.delete(sent));
  // The headers of a fetched response can't be changed, so the cookie goes into a copy, which is
  // then laid over the response's own `headers`.
  const headers = new Headers(response.headers);
  const cookies = headers.get('X-Vizez-Set-Cookie');
  if (cookies) headers.set('Set-Cookie', cookies);
  return Object.defineProperty(response, 'headers', { value: headers });
}

/** Settles when the service has answered all that was asked, and what those answers led to. */
export async function answersArrived(): Promise<void> {
  do {
    await Promise.allSettled(underWay);
    // An answer may lead the app to ask again. The pause lets such a follow-up enter the set, and
    // the loop then waits for that one as well.
    await pause(20);
  } while (underWay.size > 0);
}

export const audio = {
  getRecordingPermissionsAsync: async () => ({ granted: true, canAskAgain: true }),
};

export const crypto = {
  randomUUID,
  CryptoDigestAlgorithm: { SHA256: 'sha256' },
  digestStringAsync: async (algorithm: string, text: string) =>
    createHash(algorithm).update(text).digest('hex'),
};

export const sqlite = {
  async openDatabaseAsync() {
    // Each opening starts with an empty database in memory, so nothing carries over from one
    // opening to the next.
    const engine = await jest.requireActual<typeof initSqlJs>('sql.js/dist/sql-wasm-inline.js')();
    const database = new engine.Database();
    return {
      execAsync: async (sql: string) => database.exec(sql),
      runAsync: async (sql: string, given: SqlValue[]) => database.run(sql, given),
      async getAllAsync(sql: string, given: SqlValue[]) {
        // sql.js returns an empty list when a query finds no rows, hence the default, which leads
        // to an empty array.
        const [{ columns, values } = { columns: [], values: [] }] = database.exec(sql, given);
        // Names and values come apart: the columns `id`, `name` and the row `[7, 'Ann']` become `{
        // id: 7, name: 'Ann' }`.
        return values.map((row) => Object.fromEntries(columns.map((name, at) => [name, row[at]])));
      },
      closeAsync: async () => database.close(),
    };
  },
};

const items = new Map<string, string>();

export const keyValues = {
  // An empty string counts as a value here: `??` gives null for a missing key alone.
  getItemSync: (key: string) => items.get(key) ?? null,
  setItemSync: (key: string, value: string) => void items.set(key, value),
  removeItemSync: (key: string) => void items.delete(key),
  getItem: async (key: string) => items.get(key) ?? null,
  setItem: async (key: string, value: string) => void items.set(key, value),
  removeItem: async (key: string) => void items.delete(key),
  getAllKeys: async () => [...items.keys()],
};

const secrets = new Map<string, string>();

type Namespace = { keychainService?: string };

/**
 * The service is part of the key, so `token` in the services `a` and `b` makes two entries,
 * `a:token` and `b:token`.
 */
const secretKey = (key: string, { keychainService }: Namespace) => `${keychainService}:${key}`;
const getItem = (key: string, where: Namespace) => secrets.get(secretKey(key, where)) ?? null;
const setItem = (key: string, value: string, where: Namespace) =>
  void secrets.set(secretKey(key, where), value);

export const secureStore = {
  getItem,
  setItem,
  getItemAsync: async (key: string, where: Namespace) => getItem(key, where),
  setItemAsync: async (key: string, value: string, where: Namespace) => setItem(key, value, where),
  deleteItemAsync: async (key: string, where: Namespace) =>
    void secrets.delete(secretKey(key, where)),
};

export const network = {
  getNetworkStateAsync: async () => ({ isConnected: true, isInternetReachable: true }),
  addNetworkStateListener: () => ({ remove() {} }),
};
