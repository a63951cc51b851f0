/*
 * Checks the in-memory database for what its callers rely on: transactions that are whole or
 * absent, statements that stay out of a running transaction, and reading that survives a full
 * storage. Each test opens its own database, but the simulated phone is shared.
 */
import { simulatedPhone } from './simulated/phone';
import { openSqlJsDatabase } from './sqlJsDatabase';

test('a failed transaction leaves nothing, a finished one is in the saved file', async () => {
  let file: Uint8Array | undefined;
  // Keeps the latest file handed out. Reads during a transaction give undefined, so the commit's
  // write is what leaves the full file here.
  const database = await openSqlJsDatabase(undefined, (read) => {
    file = read();
  });
  await database.exec('CREATE TABLE notes (id INTEGER PRIMARY KEY, text TEXT)');
  const failed = database.transaction(async ({ run }) => {
    await run('INSERT INTO notes (text) VALUES (?)', ['lost']);
    throw new Error('no');
  });
  await expect(failed).rejects.toThrow('no');
  await database.transaction(({ run }) =>
    run('INSERT INTO notes (text) VALUES (?)', ["kept; DROP TABLE notes --'"]),
  );

  const reopened = await openSqlJsDatabase(file);
  expect(await reopened.all('SELECT text FROM notes')).toEqual([
    { text: "kept; DROP TABLE notes --'" },
  ]);
});

test('what is asked during a transaction neither joins it nor falls with it', async () => {
  const database = await openSqlJsDatabase();
  await database.exec('CREATE TABLE notes (text TEXT)');
  const insert = 'INSERT INTO notes VALUES (?)';
  const slowly = (text: string, fails: boolean) =>
    database.transaction(async ({ run }) => {
      await run(insert, [`${text} 1`]);
      // Leaves a gap in the open transaction into which another statement could slip.
      await new Promise((resolve) => setTimeout(resolve, 5));
      await run(insert, [`${text} 2`]);
      if (fails) throw new Error('no');
    });
  // All four are asked for at once, and 'alone' comes while the failing transaction is still
  // unfinished. It must survive that rollback and keep its place in the order.
  await Promise.allSettled([
    slowly('first', false),
    slowly('lost', true),
    database.run(insert, ['alone']),
    slowly('last', false),
  ]);
  const rows = await database.all<{ text: string }>('SELECT text FROM notes');
  expect(rows.map(({ text }) => text)).toEqual(['first 1', 'first 2', 'alone', 'last 1', 'last 2']);
});

test('a full storage refuses writes and goes on reading', async () => {
  const database = await openSqlJsDatabase();
  await database.exec("CREATE TABLE notes (text TEXT); INSERT INTO notes VALUES ('old')");
  simulatedPhone.storageFails = true;
  const emptied = database.transaction(({ run }) => run('DELETE FROM notes'));
  await expect(emptied).rejects.toThrow('full');
  expect(await database.transaction(({ all }) => all('SELECT * FROM notes'))).toHaveLength(1);
  // Reset because the phone outlives this test.
  simulatedPhone.storageFails = false;
});
