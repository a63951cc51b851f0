/*
 * Checks the database through an in-memory fixture: what a rollback leaves, when the file is
 * stored, how concurrent calls are ordered and what a full storage refuses. Where the saved file
 * matters, a callback passed to the fixture catches it or counts the calls.
 */
import { openMemoryDatabase } from '../../memoryDatabase.fixture';
import { simulatedPhone } from '../phone';

test('a failed transaction leaves nothing, a finished one is in the saved file', async () => {
  let file: Uint8Array | undefined;
  const database = await openMemoryDatabase(undefined, async (changed) => {
    file = changed;
  });
  await database.exec('CREATE TABLE notes (id INTEGER PRIMARY KEY, text TEXT)');
  const failed = database.transaction(async ({ run }) => {
    await run('INSERT INTO notes (text) VALUES (?)', ['lost']);
    throw new Error('no');
  });
  await expect(failed).rejects.toThrow('no');
  // The text holds a quote, a semicolon and SQL, so it comes back unchanged only if it is bound as
  // a value and never joined into the statement.
  await database.transaction(({ run }) =>
    run('INSERT INTO notes (text) VALUES (?)', ["kept; DROP TABLE notes --'"]),
  );

  const reopened = await openMemoryDatabase(file);
  expect(await reopened.all('SELECT text FROM notes')).toEqual([
    { text: "kept; DROP TABLE notes --'" },
  ]);
});

test('the file is stored for a change, and not for what changes nothing', async () => {
  const keep = jest.fn(async () => {});
  const database = await openMemoryDatabase(undefined, keep);
  // The DELETE matches no row. It shows that storing depends on a real change, not on the kind of
  // statement.
  const prepare = 'CREATE TABLE IF NOT EXISTS notes (text TEXT); DELETE FROM notes WHERE text = 1';
  await database.exec(prepare);
  await database.exec(prepare);
  // The first run created the table and stored once; the second changed nothing.
  expect(keep).toHaveBeenCalledTimes(1);
  await database.run('INSERT INTO notes VALUES (?)', ['one']);
  await database.run('INSERT INTO notes VALUES (?)', ['two']);
  expect(keep).toHaveBeenCalledTimes(3);
});

test('what is asked during a transaction neither joins it nor falls with it', async () => {
  const database = await openMemoryDatabase();
  await database.exec('CREATE TABLE notes (text TEXT)');
  const insert = 'INSERT INTO notes VALUES (?)';
  const slowly = (text: string, fails: boolean) =>
    database.transaction(async ({ run }) => {
      await run(insert, [`${text} 1`]);
      await new Promise((resolve) => setTimeout(resolve, 5));
      await run(insert, [`${text} 2`]);
      if (fails) throw new Error('no');
    });
  // All four are started without waiting for each other. The pause inside each transaction gives
  // the others a chance to slip in between its two inserts.
  await Promise.allSettled([
    slowly('first', false),
    slowly('lost', true),
    database.run(insert, ['alone']),
    slowly('last', false),
  ]);
  const rows = await database.all<{ text: string }>('SELECT text FROM notes');
  // The order of asking is kept: "alone" comes after both rows of "first", and both "lost" rows
  // are gone.
  expect(rows.map(({ text }) => text)).toEqual(['first 1', 'first 2', 'alone', 'last 1', 'last 2']);
});

test('a full storage refuses writes and goes on reading', async () => {
  const database = await openMemoryDatabase();
  await database.exec("CREATE TABLE notes (text TEXT); INSERT INTO notes VALUES ('old')");
  // The phone is shared by the whole module, so the switch has to be turned back at the end.
  simulatedPhone.storageFails = true;
  const emptied = database.transaction(({ run }) => run('DELETE FROM notes'));
  await expect(emptied).rejects.toThrow('full');
  expect(await database.transaction(({ all }) => all('SELECT * FROM notes'))).toHaveLength(1);
  simulatedPhone.storageFails = false;
});
