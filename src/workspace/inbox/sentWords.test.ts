/*
 * Checks how words leave a conversation's draft to be sent, and how they come back when sending
 * fails or the app restarts. Each test has its own in-memory map for storage. Starting again
 * builds new drafts from that map alone, while drafts built earlier keep their own state, so one
 * test can compare both.
 */
import type { ConversationDraft } from '@/data';
import { createConversationDrafts } from './conversationDrafts';
import { waitForConversationDraftWrites } from './draftWrites';

type Drafts = ReturnType<typeof createConversationDrafts>;

const pause = () => new Promise((resolve) => setTimeout(resolve, 0));

/** Drafts that can be restarted: each time from what is stored by then. */
function restartableDrafts() {
  const stored = new Map<string, ConversationDraft>();
  const storage = {
    read: async () => [...stored.values()],
    // The account is ignored, as each map serves only "maya".
    write: async (_: string, draft: ConversationDraft) =>
      void stored.set(draft.conversationKey, draft),
    remove: async (_: string, key: string) => void stored.delete(key),
  };
  return async (): Promise<Drafts> => {
    // Without this wait, a restart could miss what the drafts before it were still writing.
    await waitForConversationDraftWrites();
    const drafts = createConversationDrafts(storage);
    drafts.hydrate('maya');
    // The reads above settle in microtasks, which run before a zero timer, so hydration gets its
    // turn before the drafts are used.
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
  // The last "Hi" reads like the first but was written anew after "Hi!", so it needs an id of its
  // own.
  const ids = [idOf('Hi'), idOf('Hi!'), idOf('Hi')];
  expect(new Set(ids).size).toBe(3);
  expect(ids[2]).toMatch(/^[a-zA-Z0-9_-]{8,40}$/);
  // Only what is stored survives the restart, so the same id has to be found again from that.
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
    // One send at a time for a conversation: while "See you" is on its way, another is refused,
    // whatever has been typed since.
    expect(drafts.send('maya', 'key')).toBeUndefined();

    // Closed while they are on their way, the app doesn't know what became of them.
    for (const isSent of [false, true]) {
      // The unconfirmed case goes first, and must leave the words in place for the confirmed one.
      // There the second row goes from "See you\nBring cake" to "Bring cake".
      const restarted = await start();
      expect(textOf(restarted)).toBe(returned);
      expect(restarted.dropSent('maya', 'key', (one) => isSent && one === id)).toBe(isSent);
      expect(textOf(restarted)).toBe(isSent ? left : returned);
      if (!isSent) expect(textOf(await start())).toBe(returned);
    }
    // These first drafts know nothing of the drop made after the restart, so a failure puts the
    // words back and stores them again.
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

test('words that came back before others stay the same text when those are deleted', async () => {
  const start = restartableDrafts();
  const drafts = await start();
  type(drafts, 'See you');
  const { id } = send(drafts);
  type(drafts, 'B');
  drafts.finishSending('maya', 'key', false);
  // Deleting "B" passes through two texts. The first still has the line break that isAtHead looks
  // for, the second is the bare words, and the id must hold through both.
  for (const text of ['See you\n', 'See you']) type(drafts, text);
  expect([send(await start()).id, send(drafts).id]).toEqual([id, id]);
});
