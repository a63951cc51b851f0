import { openSqlJsDatabase } from './sqlJsDatabase';

test('a failed transaction leaves nothing, a finished one is in the saved file', async () => {
  let file: Uint8Array | undefined;
  const database = await openSqlJsDatabase(undefined, (read) => {
    file = read();
  });
  await database.exec('CREATE TABLE notes (id INTEGER PRIMARY KEY, text TEXT)');
  const failed = database.transaction(async () => {
    await database.run('INSERT INTO notes (text) VALUES (?)', ['lost']);
    throw new Error('no');
  });
  await expect(failed).rejects.toThrow('no');
  await database.transaction(() =>
    database.run('INSERT INTO notes (text) VALUES (?)', ["kept; DROP TABLE notes --'"]),
  );

  const reopened = await openSqlJsDatabase(file);
  expect(await reopened.all('SELECT text FROM notes')).toEqual([
    { text: "kept; DROP TABLE notes --'" },
  ]);
});
