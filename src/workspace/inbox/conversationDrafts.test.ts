/*
 * Runs the draft store over a storage in memory whose writes are slow and can be made to fail.
 * Edits show in the store at once but are written later, so tests of what was stored or failed
 * wait for the writes first.
 */
import type { ConversationDraft } from '@/data';
import { createConversationDrafts } from './conversationDrafts';
import { waitForConversationDraftWrites } from './draftWrites';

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
    writeSent: async () => {},
  };
  return { storage, drafts: createConversationDrafts(storage) };
}

test('writes land in the order they were typed', async () => {
  const { storage, drafts } = draftsOver();
  // Here 'a' takes 6 ms, 'ab' 2 ms and a removal none, so writes run side by side would leave 'a'
  // under both keys.
  for (const text of ['a', 'ab', 'a', '']) drafts.set('maya', 'emptied', text);
  for (const text of ['a', 'ab']) drafts.set('maya', 'kept', text);
  await waitForConversationDraftWrites();
  expect(storage.stored).toEqual({ kept: 'ab' });
});

test('what is typed during a send survives it', () => {
  const { drafts } = draftsOver();
  drafts.set('', 'key', 'Hello');
  // The revision is 1 here and 2 after the edit, so the first clear does nothing and the second
  // empties the draft.
  const sent = drafts.revision('key');
  drafts.set('', 'key', 'Hello!');
  drafts.clearIfUnchanged('', 'key', sent);
  expect(drafts.hasUnsavedDrafts('')).toBe(true);
  drafts.clearIfUnchanged('', 'key', drafts.revision('key'));
  expect([drafts.store.get().texts.key, drafts.hasUnsavedDrafts('')]).toEqual(['', false]);
});

test('edits win over stored drafts, and a cancelled read leaves no trace', async () => {
  const { drafts } = draftsOver({ edited: 'old', untouched: 'stored', emptied: 'old' });
  // Cancels the read before its answer arrives, so even loadedNamespace stays null.
  drafts.hydrate('maya')();
  await pause();
  expect(drafts.store.get()).toMatchObject({ texts: {}, loadedNamespace: null });
  drafts.hydrate('maya');
  drafts.set('maya', 'edited', 'new');
  // Emptying is an edit too: the stored 'old' must not come back.
  drafts.set('maya', 'emptied', '');
  await pause();
  expect(drafts.store.get().texts).toEqual({ edited: 'new', untouched: 'stored', emptied: '' });
});

test('the failure stands until every failed draft has been written', async () => {
  const { storage, drafts } = draftsOver();
  const write = async (key: string) => {
    drafts.set('maya', key, 'text');
    await waitForConversationDraftWrites();
    return drafts.store.get().saveError;
  };
  storage.failing.add('one');
  // 'other' is written well but still reports true, because 'one' remains unwritten.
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
  // The first bind finds no text and does nothing; unbinding 'other' leaves 'm', which the last
  // edit then drops.
  expect([
    after(() => drafts.bind('', 'key', 'm')),
    after(() => drafts.set('', 'key', 'text')),
    after(() => drafts.bind('', 'key', 'm')),
    after(() => drafts.unbind('', 'key', 'other')),
    after(() => drafts.set('', 'key', 'text!')),
  ]).toEqual([null, null, 'm', 'm', null]);
});
