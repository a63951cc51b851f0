import { openMemoryDatabase } from '@/platform/memoryDatabase.fixture';
import { createSqliteDraftStorage } from './draftStorage';

const draft = (conversationKey: string, text = 'Hi', updatedAt = 1) => ({
  conversationKey,
  text,
  updatedAt,
});

test('a conversation has its latest draft; the oldest comes first', async () => {
  const open = jest.fn(() => openMemoryDatabase()).mockRejectedValueOnce(new Error('Locked.'));
  const drafts = createSqliteDraftStorage(open);
  await expect(drafts.read('x')).rejects.toThrow('Locked.');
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
  const namespaces = ['x', 'a_:family:1', 'y', 'ab:family:1', 'a_b:family:1'];
  for (const namespace of namespaces) await drafts.write(namespace, draft('ana'));
  await Promise.all([
    drafts.write('x', draft('before')),
    drafts.forget('a_', 'x'),
    drafts.write('x', draft('after')),
  ]);
  await drafts.write('a_:family:1', draft('later'));
  const counts = () =>
    Promise.all(namespaces.map(async (name) => (await drafts.read(name)).length));
  expect(await counts()).toEqual([0, 0, 1, 1, 1]);
  await drafts.write('x', draft('signed in again'));
  expect(await counts()).toEqual([1, 0, 1, 1, 1]);
});
