import type { ConversationDraft } from '@/data';
import { createConversationDrafts, waitForConversationDraftWrites } from './conversationDrafts';
import { createKeptInboxes } from './workspaceInbox';

const pause = (ms = 0) => new Promise((resolve) => setTimeout(resolve, ms));

function draftsOver(stored: Record<string, string> = {}) {
  const storage = {
    stored,
    failing: new Set<string>(),
    read: async () =>
      Object.entries(stored).map(([conversationKey, text]) => ({
        conversationKey,
        text,
        updatedAt: 1,
      })),
    async write(_: string, { conversationKey, text }: ConversationDraft) {
      // The earlier a write, the slower it is.
      await pause(10 - text.length * 4);
      if (storage.failing.has(conversationKey)) throw new Error('The disk is full.');
      stored[conversationKey] = text;
    },
    remove: async (_: string, key: string) => void delete stored[key],
  };
  return { storage, drafts: createConversationDrafts(storage) };
}

test('writes land in the order they were typed', async () => {
  const { storage, drafts } = draftsOver();
  for (const text of ['a', 'ab', 'a', '']) drafts.set('maya', 'emptied', text);
  for (const text of ['a', 'ab']) drafts.set('maya', 'kept', text);
  await waitForConversationDraftWrites();
  expect(storage.stored).toEqual({ kept: 'ab' });
});

test('what is typed during a send survives it', () => {
  const { drafts } = draftsOver();
  drafts.set('', 'key', 'Hello');
  const sent = drafts.revision('key');
  drafts.set('', 'key', 'Hello!');
  drafts.clearIfUnchanged('', 'key', sent);
  expect(drafts.hasUnsavedDrafts('')).toBe(true);
  drafts.clearIfUnchanged('', 'key', drafts.revision('key'));
  expect([drafts.store.get().texts.key, drafts.hasUnsavedDrafts('')]).toEqual(['', false]);
});

test('edits win over stored drafts, and a cancelled read leaves no trace', async () => {
  const { drafts } = draftsOver({ edited: 'old', untouched: 'stored', emptied: 'old' });
  drafts.hydrate('maya')();
  await pause();
  expect(drafts.store.get()).toMatchObject({ texts: {}, loadedNamespace: null });
  drafts.hydrate('maya');
  drafts.set('maya', 'edited', 'new');
  drafts.set('maya', 'emptied', '');
  await pause();
  expect(drafts.store.get().texts).toEqual({ edited: 'new', untouched: 'stored', emptied: '' });
});

type Drafts = ReturnType<typeof createConversationDrafts>;

/** Drafts that can be restarted: each time from what is stored by then. */
function restartableDrafts() {
  const stored = new Map<string, ConversationDraft>();
  const storage = {
    read: async () => [...stored.values()],
    write: async (_: string, draft: ConversationDraft) =>
      void stored.set(draft.conversationKey, draft),
    remove: async (_: string, key: string) => void stored.delete(key),
  };
  return async (): Promise<Drafts> => {
    await waitForConversationDraftWrites();
    const drafts = createConversationDrafts(storage);
    drafts.hydrate('maya');
    await pause();
    return drafts;
  };
}

const type = (drafts: Drafts, text: string) => drafts.set('maya', 'key', text);
const send = (drafts: Drafts) => drafts.send('maya', 'key')!;
const textOf = (drafts: Drafts) => drafts.store.get().texts.key ?? '';

test('a draft is sent under one id before and after a restart, and under another once it is changed', async () => {
  const start = restartableDrafts();
  const drafts = await start();
  const idOf = (text: string) => {
    type(drafts, text);
    const { id } = send(drafts);
    drafts.finishSending('maya', 'key', false);
    return id;
  };
  const ids = [idOf('Hi'), idOf('Hi!'), idOf('Hi')];
  expect(new Set(ids).size).toBe(3);
  expect(ids[2]).toMatch(/^[a-zA-Z0-9_-]{8,40}$/);
  expect(send(await start()).id).toBe(ids[2]);
});

test.each([
  ['', 'See you', ''],
  ['Bring cake', 'See you\nBring cake', 'Bring cake'],
])(
  'with "%s" typed since, words that were sent leave the draft, and others come back to its head',
  async (typed, returned, left) => {
    const start = restartableDrafts();
    const drafts = await start();
    type(drafts, 'See you');
    const { id } = send(drafts);
    expect(textOf(drafts)).toBe('');
    if (typed) type(drafts, typed);
    expect(drafts.send('maya', 'key')).toBeUndefined();

    // Closed while they are on their way, the app doesn't know what became of them.
    for (const isSent of [false, true]) {
      const restarted = await start();
      expect(textOf(restarted)).toBe(returned);
      expect(restarted.dropSent('maya', 'key', (one) => isSent && one === id)).toBe(isSent);
      expect(textOf(restarted)).toBe(isSent ? left : returned);
      if (!isSent) expect(textOf(await start())).toBe(returned);
    }
    drafts.finishSending('maya', 'key', false);
    expect(textOf(drafts)).toBe(returned);
    expect(textOf(await start())).toBe(returned);
    // The answers were lost, and the text has come.
    expect(drafts.dropSent('maya', 'key', (one) => one === id)).toBe(true);
    expect([textOf(drafts), textOf(await start())]).toEqual([left, left]);
  },
);

test('words that were sent are not offered again', async () => {
  const start = restartableDrafts();
  const drafts = await start();
  type(drafts, 'See you');
  send(drafts);
  type(drafts, 'Bring cake');
  drafts.finishSending('maya', 'key', true);
  expect([textOf(drafts), textOf(await start())]).toEqual(['Bring cake', 'Bring cake']);
});

test('the failure stands until every failed draft has been written', async () => {
  const { storage, drafts } = draftsOver();
  const write = async (key: string) => {
    drafts.set('maya', key, 'text');
    await waitForConversationDraftWrites();
    return drafts.store.get().saveError;
  };
  storage.failing.add('one');
  expect([await write('one'), await write('other')]).toEqual([true, true]);
  storage.failing.clear();
  expect(await write('one')).toBe(false);
});

test('a binding needs a text, and ends with its own message or the next edit', () => {
  const { drafts } = draftsOver();
  const after = (step: () => void) => {
    step();
    return drafts.store.get().messageIds.key || null;
  };
  expect([
    after(() => drafts.bind('', 'key', 'm')),
    after(() => drafts.set('', 'key', 'text')),
    after(() => drafts.bind('', 'key', 'm')),
    after(() => drafts.unbind('', 'key', 'other')),
    after(() => drafts.set('', 'key', 'text!')),
  ]).toEqual([null, null, 'm', 'm', null]);
});

test('the six inboxes shown last are found as they were left', () => {
  const kept = createKeptInboxes();
  for (const namespace of '1234561') kept.show(namespace).actions.setQuery(namespace);
  kept.show('7');
  expect(['1', '2'].map((namespace) => kept.show(namespace).session.get().query)).toEqual([
    '1',
    '',
  ]);
});

test('words that came back before others stay the same text when those are deleted', async () => {
  const start = restartableDrafts();
  const drafts = await start();
  type(drafts, 'See you');
  const { id } = send(drafts);
  type(drafts, 'B');
  drafts.finishSending('maya', 'key', false);
  for (const text of ['See you\n', 'See you']) type(drafts, text);
  expect([send(await start()).id, send(drafts).id]).toEqual([id, id]);
});
