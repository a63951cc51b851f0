/*
 * Checks that launching on a file of another version ends at version 4 with the full set of
 * tables, and that the calls survive from versions 1 to 4 but not from the unknown 5. Each case
 * syncs one call into an up-to-date file, alters its tables and version, and launches again.
 */
import { callChange, callIds, firstPage } from '../records/syncPages.fixture';
import { createDevice } from './device.fixture';

const withoutContactSources = `DROP TABLE contact_source_quarantine; DROP TABLE contact_source_refresh;`;

test.each([
  [1, `${withoutContactSources} ALTER TABLE workspace_meta DROP COLUMN sync_boundary;`, ['a']],
  [2, withoutContactSources, ['a']],
  [3, '', ['a']],
  [4, '', ['a']],
  [5, 'ALTER TABLE workspace_records ADD COLUMN later TEXT NOT NULL DEFAULT 1;', undefined],
])('a file of version %d ends at 4', async (version, asItWas, calls) => {
  const device = await createDevice();
  await (await device.launch()).sync(firstPage('A.3', [callChange('a', 3)]));
  await device.database.exec(`${asItWas} PRAGMA user_version = ${version};`);
  const { saved } = await device.launch();
  expect(callIds(saved?.workspace)).toEqual(calls);
  if (version === 1) expect(saved?.syncState).toMatchObject({ headCursor: 'A.3', baselineSeq: 3 });
  expect(await device.column('PRAGMA user_version')).toEqual([4]);
  // The eight tables are four for workspaces, three for contact sources and one for contexts. `sql
  // NOTNULL` leaves out the indexes that SQLite makes itself for primary keys.
  expect(
    await device.rows(`SELECT type, count(*) FROM sqlite_master WHERE sql NOTNULL GROUP BY type`),
  ).toEqual([
    ['index', 2],
    ['table', 8],
  ]);
});

test('contexts from before they named their record version are dropped', async () => {
  const device = await createDevice();
  // This table lacks `record_seq` and `record_epoch`. Once added they are NULL, and a NULL
  // `record_seq` equals no record's `seq`.
  await device.database.exec(`
    CREATE TABLE carrier_channel_context (identity, kind, id, value, PRIMARY KEY (identity, kind, id));
    INSERT INTO carrier_channel_context VALUES ('maya', 'call', 'a', '{}');`);
  await device.launch();
  expect(await device.rows('SELECT record_seq, record_epoch FROM carrier_channel_context')).toEqual(
    [],
  );
});
