/*
 * Checks that a damaged file gives way to an empty, usable one, while a file that can't be
 * prepared because it is locked keeps its rows. Both tests fill and close a file first, then
 * connect anew.
 */
import { openDatabase } from '@/platform/database';
import { openKeptFiles } from '@/platform/simulated/database/keptFiles';
import { lazyDatabase } from './lazyDatabase';

const NAME = 'notes.db';

const connectAnew = () =>
  lazyDatabase(
    () => openDatabase(NAME),
    (database) => database.exec('CREATE TABLE IF NOT EXISTS notes (text TEXT)'),
  );

const allNotes = 'SELECT text FROM notes';

async function keepMany(): Promise<void> {
  const database = await connectAnew()();
  for (let page = 0; page < 20; page += 1) {
    // Twenty rows of 4000 characters make some 80,000 bytes, well beyond the last offset at which
    // the damage starts.
    await database.run('INSERT INTO notes VALUES (?)', ['a'.repeat(4000)]);
  }
  await database.close();
}

// Each case gives the byte written, the offset from which it fills the file, and how many attempts
// fail. In the last one the first attempt is refused and the second finds the new, empty file.
test.each([
  ['is no database any more', 7, 0, 0],
  ['has lost the list of its tables', 0, 512, 0],
  ['has lost what stands in a table', 7, 4096, 1],
])('a file that %s makes room for a new one', async (_, byte, damagedFrom, refusals) => {
  await keepMany();
  const files = await openKeptFiles();
  await files.write(NAME, (await files.read(NAME))!.fill(byte, damagedFrom));

  const connect = connectAnew();
  let refused = 0;
  const notes = async () => (await connect()).all(allNotes);
  const found = await notes().catch(() => {
    refused += 1;
    return notes();
  });
  expect([found, refused]).toEqual([[], refusals]);
  // Reading through another connection shows that the new file lasts under the same name.
  await (await connect()).run('INSERT INTO notes VALUES (?)', ['kept']);
  expect(await (await connectAnew()()).all(allNotes)).toEqual([{ text: 'kept' }]);
});

test('a file that is only busy stays', async () => {
  await keepMany();
  const busy = jest.fn().mockRejectedValue(new Error('database is locked'));
  const connect = lazyDatabase(() => openDatabase(NAME), busy);
  await expect(connect()).rejects.toThrow('locked');
  expect((await (await connectAnew()()).all(allNotes)).length).toBeGreaterThan(0);
});
