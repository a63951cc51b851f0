/*
 * Weighs the saved copy of a workspace against plainer work on the same data. A made-up history is
 * turned into the text of one page and taken in for maya as the module loads; the first measure
 * reads that copy back, and the second sends one changed call down the same way. Both share one
 * database, one store and the running seq.
 */
import './plainNode';
import { createSyncedWorkspace } from '@/data/records/syncedWorkspace';
import { callChange, firstPage, page } from '@/data/records/syncPages.fixture';
import { createDeviceRecordStore } from '@/data/saved/deviceRecordStore';
import { READ_RECORDS } from '@/data/saved/statements';
import type { SyncChange } from '@/domain';
import { incoming } from '@/domain/messaging/messageRecord.fixture';
import { queuedDatabase } from '@/platform/queuedDatabase';
import { openSqlJsConnection } from '@/platform/simulated/database/sqlJsConnection';
import { savedWorkspaceRules } from '@/workspace/sync/saved-copy/savedWorkspaceRules';
import type { Measure } from './measure';

const RECORDS = 10_000;
const TEN_YEARS_MS = 3652 * 86_400_000;
const rules = savedWorkspaceRules('maya');
const began = Date.now() - TEN_YEARS_MS;

/** Calls and texts in turns. Their ids are in no order, as a service's are. */
const history = Array.from({ length: RECORDS }, (_, index): SyncChange => {
  // 7919 shares no factor with 10,000, so each index gets an id of its own: 1 gives record-7919, 2
  // gives record-5838.
  const id = `record-${(index * 7919) % RECORDS}`;
  const createdAt = began + Math.round((index / RECORDS) * TEN_YEARS_MS);
  // There are 400 numbers with 25 records each. As 400 is even, a number has either calls alone or
  // texts alone.
  const peer = `+1202555${String(index % 400).padStart(4, '0')}`;
  if (index % 2 === 1) {
    const value = incoming({ id, createdAt, from: peer, text: 'Running late, there at seven.' });
    return { kind: 'message', id, seq: index + 1, value };
  }
  return callChange(id, index + 1, {
    createdAt,
    destination: peer,
    summary: 'Asked whether Thursday still works, and will call again tomorrow.',
    transcript: 'You: Hello\nAna Ruiz: Does Thursday still work?',
  });
});
const everything = JSON.stringify(firstPage(`A.${RECORDS}`, history));

const database = openSqlJsConnection().then((connection) =>
  queuedDatabase(connection, async () => {}),
);
const legacy = { getItem: async () => null, setItem: async () => {}, removeItem: async () => {} };
const store = createDeviceRecordStore({ open: () => database, legacy });

/** Gives the way of a page from its text to the workspace and the database. */
function openSync(identity: string) {
  const handle = store.open(identity, rules);
  const records = createSyncedWorkspace(handle.records);
  return (text: string) => {
    records.apply(JSON.parse(text));
    records.workspace();
    // The caller waits for the flush, so the saving counts towards the time as well.
    return handle.flush();
  };
}

const takeIn = openSync('maya');
const ready = takeIn(everything);
let seq = RECORDS;

export const measures: Measure[] = [
  {
    name: 'read the saved copy of 10,000 records',
    run: async () => {
      const saved = await store.open('maya', rules).read(Date.now());
      // Calls have the even indexes, so a whole copy holds 5,000 of them.
      if (saved?.workspace.calls.length !== RECORDS / 2) throw new Error('The copy was refused.');
    },
    baseline: async () => {
      await ready;
      // Only the query and the parsing, without the store's rules.
      const lists = await (await database).all<{ list: string }>(READ_RECORDS, ['maya']);
      return lists.map(({ list }) => JSON.parse(list));
    },
    atMost: 2.25,
  },
  {
    name: 'one changed call among 10,000 records, from its page to its row',
    run: () => {
      // Index 5,000 is even, hence a call with a summary to change.
      const { value, ...change } = history[RECORDS / 2]!;
      // Each run sends a higher seq than the last, beginning with 10,001.
      seq += 1;
      const changed = { ...change, seq, value: { ...value, summary: `Version ${seq}` } };
      return takeIn(JSON.stringify({ ...page(`A.${seq}`), changes: [changed] }));
    },
    // The whole history goes in under another identity, which leaves maya's copy alone.
    baseline: () => openSync(`another-${seq}`)(everything),
    atMost: 0.05,
  },
];
