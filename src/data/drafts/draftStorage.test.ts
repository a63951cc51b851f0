/*
 * Tests the draft storage against real SQL in a memory database: the order of overlapping writes,
 * forgetting an account, storing drafts together with sent texts, and taking over an older table.
 * Many calls are started without waiting for one another, because the order of the calls has to
 * decide the result.
 */
import { openMemoryDatabase } from '@/platform/memoryDatabase.fixture';
import { createSqliteDraftStorage } from './draftStorage';

const draft = (conversationKey: string, text = 'Hi', updatedAt = 1) => ({
  conversationKey,
  text,
  updatedAt,
});

test('a conversation has its latest draft; the oldest comes first', async () => {
  // Only the first opening fails. The writes below succeed, which shows that a failed connection
  // isn't kept.
  const open = jest.fn(() => openMemoryDatabase()).mockRejectedValueOnce(new Error('Locked.'));
  const drafts = createSqliteDraftStorage(open);
  await expect(drafts.read('x')).rejects.toThrow('Locked.');
  // For ana the later text must win, and carl's removal must follow his write. The messageId given
  // for bob is missing from what is read, since it isn't stored.
  await Promise.all([
    drafts.write('x', draft('ana')),
    drafts.write('x', { ...draft('bob', 'Again', 2), messageId: 'failed-1' }),
    drafts.write('x', draft('carl')),
    drafts.write('x', draft('ana', 'Hi Ana', 3)),
    drafts.remove('x', 'carl'),
  ]);
  expect(await drafts.read('x')).toStrictEqual([
    draft('bob', 'Again', 2),
    draft('ana', 'Hi Ana', 3),
  ]);
});

test("forgetting takes one account's drafts, and those on their way", async () => {
  const drafts = createSqliteDraftStorage(() => openMemoryDatabase());
  // The underscore would match any character in a LIKE pattern, which would take "ab:family:1"
  // too. "a_b:family:1" begins with the account id but belongs to another account.
  const namespaces = ['x', 'a_:family:1', 'y', 'ab:family:1', 'a_b:family:1'];
  for (const namespace of namespaces) await drafts.write(namespace, draft('ana'));
  // The first write is let through and then deleted; the last one comes after the call to forget
  // and is refused.
  await Promise.all([
    drafts.write('x', draft('before')),
    drafts.forget('a_', 'x'),
    drafts.write('x', draft('after')),
  ]);
  await drafts.write('a_:family:1', draft('later'));
  // Counting reads each namespace, and a read admits it again. That is why the write after the
  // first count is stored.
  const counts = () =>
    Promise.all(namespaces.map(async (name) => (await drafts.read(name)).length));
  expect(await counts()).toEqual([0, 0, 1, 1, 1]);
  await drafts.write('x', draft('signed in again'));
  expect(await counts()).toEqual([1, 0, 1, 1, 1]);
});

test('a draft and its words on their way are stored together', async () => {
  const drafts = createSqliteDraftStorage(() => openMemoryDatabase());
  const sent = { id: 's1', conversationKey: 'ana', text: 'Hi', sentAt: 2, returned: false };
  await drafts.write('x', draft('ana'));
  // An empty text removes the draft instead of storing an empty one.
  await drafts.writeSent('x', 'ana', [sent], draft('ana', ''));
  expect([await drafts.read('x'), await drafts.readSent('x')]).toEqual([[], [sent]]);
  // The same id twice breaks the primary key. The draft "New" was written earlier in that
  // transaction, so it must be rolled back too.
  const twice = [sent, sent];
  await expect(drafts.writeSent('x', 'ana', twice, draft('ana', 'New'))).rejects.toThrow();
  expect([await drafts.read('x'), await drafts.readSent('x')]).toEqual([[], [sent]]);
  await drafts.forget('a', 'x');
  expect(await drafts.readSent('x')).toEqual([]);
});

test('the drafts of an earlier release stay, and may have been sent under their old ids', async () => {
  const database = await openMemoryDatabase();
  await database.exec(`CREATE TABLE conversation_drafts (
    namespace TEXT NOT NULL, conversation_key TEXT NOT NULL, text TEXT NOT NULL,
    updated_at INTEGER NOT NULL, PRIMARY KEY (namespace, conversation_key))`);
  // The "sent:ana" row holds the head of ana's draft, so her sent text takes its words and its
  // time 3. Bob has no such row, so his whole draft and its time 4 are used.
  for (const [key, text, at] of [
    ['ana', 'See you\nBring cake', 5],
    ['sent:ana', 'See you', 3],
    ['bob', 'Hi', 4],
  ] as const) {
    await database.run('INSERT INTO conversation_drafts VALUES (?, ?, ?, ?)', ['x', key, text, at]);
  }
  const drafts = createSqliteDraftStorage(async () => database);
  expect(await drafts.read('x')).toEqual([
    draft('bob', 'Hi', 4),
    draft('ana', 'See you\nBring cake', 5),
  ]);
  expect(await drafts.readSent('x')).toEqual([
    {
      id: 'vizez_3_38c71b93e2ac',
      conversationKey: 'ana',
      text: 'See you',
      sentAt: 3,
      returned: true,
    },
    { id: 'vizez_4_1be836e5a5da', conversationKey: 'bob', text: 'Hi', sentAt: 4, returned: true },
  ]);
});
