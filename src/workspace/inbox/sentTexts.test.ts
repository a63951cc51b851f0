/*
 * Follows texts from the press on "Send" until the service shows them, across restarts, lost
 * answers and a full device. The inbox under test joins real drafts and sent texts over an
 * in-memory database. The checks mostly look at two things together: what is left in the field,
 * and the states of the texts that were sent. Words must neither get lost nor stay in the field
 * after they have come.
 */
import { createSqliteDraftStorage } from '@/data/drafts/draftStorage';
import { openMemoryDatabase } from '@/platform/memoryDatabase.fixture';
import { text } from '@/presentation/records.fixture';
import { createConversationDrafts } from './conversationDrafts';
import { waitForConversationDraftWrites } from './draftWrites';
import { createSentTexts, type SentText } from './sentTexts';

const key = 'key';

/** An inbox that can be restarted: each time from what the device has stored by then. */
function restartableInbox(storage = createSqliteDraftStorage(() => openMemoryDatabase())) {
  // Outlives the restarts, so `states` can still tell which ids were handed out by a press.
  const pressed = new Set<string>();
  return async () => {
    // Writes run in the background. Without this wait a restart could read the storage before the
    // last of them has reached it.
    await waitForConversationDraftWrites();
    const drafts = createConversationDrafts(storage);
    const texts = createSentTexts(drafts, storage);
    drafts.hydrate('maya');
    await texts.restore('maya');
    return {
      type: (words: string) => drafts.set('maya', key, words),
      send() {
        const sent = texts.send('maya', key) as SentText;
        if (sent) pressed.add(sent.id);
        return sent;
      },
      finish: (...outcome: [string, 'sent' | 'refused' | 'unsent']) =>
        texts.finish('maya', ...outcome),
      check: (id: string) => texts.check('maya', id),
      /** The service shows a text. */
      show: (id: string, status = 'delivered') =>
        texts.follow('maya', [text({ id, status, createdAt: Date.now() })], true),
      field: () => drafts.textOf(key),
      isByOwner: () => drafts.isByOwner(key),
      /** Of what was sent: a stored draft might have been, too. */
      states: () => texts.store.get().flatMap(({ id, state }) => (pressed.has(id) ? [state] : [])),
    };
  };
}

// The columns are what is typed after sending, the field once the words are back, and the field
// once the text turns out to have come.
test.each([
  ['', 'See you', ''],
  ['Bring cake', 'See you\nBring cake', 'Bring cake'],
])(
  'with "%s" typed since, words on their way stay out of the draft, and go back when they didn’t come',
  async (typed, returned, left) => {
    const start = restartableInbox();
    let inbox = await start();
    inbox.type('See you');
    const { id } = inbox.send();
    expect([inbox.field(), inbox.states()]).toEqual(['', ['sending']]);
    if (typed) inbox.type(typed);
    // In the first row there is nothing to send. In the second, the text before it is still under
    // way and holds back the next.
    expect(inbox.send()).toBeUndefined();

    inbox = await start();
    // Nobody waits for the answer any more after a restart, so what was stored as "sending" comes
    // back as "interrupted".
    expect([inbox.field(), inbox.states()]).toEqual([typed, ['interrupted']]);
    inbox.finish(id, 'unsent');
    expect(inbox.field()).toBe(returned);

    inbox = await start();
    expect([inbox.field(), inbox.states()]).toEqual([returned, ['returned']]);
    // The request was only slow.
    inbox.show(id);
    // "See you" is cut from the front of "See you\nBring cake" together with the line break, which
    // leaves "Bring cake".
    expect([inbox.field(), inbox.states()]).toEqual([left, []]);
    expect((await start()).field()).toBe(left);
  },
);

// The first row sends the returned words unchanged, so they keep their id. In the others the first
// text is shown as come, and just the rest goes out, under a new id. Stops are cut too, whether
// sent or typed later: "See you." followed by " Bring the cake" leaves "Bring the cake", as does
// "See you" followed by ". Bring the cake".
test.each([
  ['See you', '', 'See you'],
  ['See you', '\nBring the cake', 'Bring the cake'],
  ['See you', '. Bring the cake', 'Bring the cake'],
  ['See you.', ' Bring the cake', 'Bring the cake'],
])('"%s" that came back is still known with "%s" typed behind it', async (words, more, sent) => {
  const inbox = await restartableInbox()();
  inbox.type(words);
  const first = inbox.send();
  inbox.finish(first.id, 'unsent');
  inbox.type(words + more);
  if (more) inbox.show(first.id);
  const second = inbox.send();
  expect([second.text, second.id === first.id]).toEqual([sent, more === '']);
});

// Here the sent words only happen to begin the new ones. Behind "10" comes ":30" or " minutes",
// which is neither a stop nor a line break nor the end, so nothing is cut. The text is still let
// go of, as the empty states show.
test.each([
  ['Yes', 'Yesterday was lovely'],
  ['10', '10:30 works for me'],
  ['10', '10 minutes'],
  ['Yes ', 'Yes, at 5.30'],
])('"%s" that has come after all stays in what it was made: "%s"', async (words, written) => {
  const inbox = await restartableInbox()();
  inbox.type(words);
  const { id } = inbox.send();
  inbox.finish(id, 'unsent');
  inbox.type(written);
  inbox.show(id);
  expect([inbox.field(), inbox.states()]).toEqual([written, []]);
});

test('what didn’t come goes out with what was typed behind it, as one text', async () => {
  const inbox = await restartableInbox()();
  inbox.type('See you');
  inbox.finish(inbox.send().id, 'unsent');
  inbox.type('See you\nBring the cake');
  // The returned text isn't sent on its own as well: the new one takes its place and empties the
  // field.
  expect([inbox.send().text, inbox.field()]).toEqual(['See you\nBring the cake', '']);
});

test.each([
  ['', 'as the same text'],
  ['\nBring cake', 'as the same text, though only its beginning was stored'],
])('what went out while the device was full, with "%s" typed on, is known %s', async (more) => {
  const storage = createSqliteDraftStorage(() => openMemoryDatabase());
  const start = restartableInbox(storage);
  let inbox = await start();
  inbox.type('See you');
  await waitForConversationDraftWrites();
  // From here on neither the draft nor the sent text can be stored, so the storage stays at "See
  // you", as it was before the press.
  const full = () => Promise.reject(new Error('The disk is full.'));
  const refused = [jest.spyOn(storage, 'write'), jest.spyOn(storage, 'writeSent')];
  for (const write of refused) write.mockImplementation(full);
  if (more) inbox.type(`See you${more}`);
  const { id } = inbox.send();
  inbox.finish(id, 'sent');

  inbox = await start();
  expect(inbox.field()).toBe('See you');
  // Nothing of the first press was stored, so the id can only have come with the draft that was
  // written before it. The second row sent more words than that, yet under the same id.
  expect(inbox.send().id).toBe(id);
  inbox = await start();
  // The storage has to work again before the text is shown, or the emptied field couldn't last
  // until the restart at the end.
  for (const write of refused) write.mockRestore();
  inbox.show(id);
  expect([inbox.field(), inbox.states()]).toEqual(['', []]);
  expect((await start()).field()).toBe('');
});

test('the same words typed twice are two texts', async () => {
  const inbox = await restartableInbox()();
  inbox.type('Hi');
  const first = inbox.send();
  inbox.type('Hi');
  inbox.finish(first.id, 'unsent');
  // The returned "Hi" is put before the one typed since. When the first text is then shown, one
  // "Hi" is taken away and the other stays.
  expect(inbox.field()).toBe('Hi\nHi');
  inbox.show(first.id);
  expect(inbox.field()).toBe('Hi');
  const second = inbox.send();
  expect(second.id).not.toBe(first.id);
  // The first text has already been let go of. Showing it again must not touch the second, though
  // the words are the same.
  inbox.show(first.id);
  expect(inbox.states()).toEqual(['sending']);
});

test('refused words go out anew as another text, and one that failed stays to be changed', async () => {
  const inbox = await restartableInbox()();
  inbox.type('Hi');
  const refused = inbox.send();
  inbox.finish(refused.id, 'refused');
  const again = inbox.send();
  // After "refused" the words come back under a new id, whereas after "unsent" they would have
  // kept the old one.
  expect(again.id).not.toBe(refused.id);
  inbox.finish(again.id, 'unsent');
  // The service has a record of this text, but as failed. It is no longer followed, and its words
  // stay in the field since they never came.
  inbox.show(again.id, 'failed');
  expect([inbox.field(), inbox.states()]).toEqual(['Hi', []]);
});

test('words that come back are told from those that their owner has put there', async () => {
  const inbox = await restartableInbox()();
  inbox.type('Hi');
  const typed = inbox.isByOwner();
  inbox.finish(inbox.send().id, 'refused');
  const returned = inbox.isByOwner();
  inbox.type('Hi!');
  // Words put back by `finish` don't count as the owner's until the owner changes them.
  expect([typed, returned, inbox.isByOwner()]).toEqual([true, false, true]);
});

test('a text that is seen to have failed while it is checked gives its words back', async () => {
  const inbox = await restartableInbox()();
  inbox.type('Hi');
  const { id } = inbox.send();
  inbox.check(id);
  // While the text is being checked, a failed record must leave it alone. If it were dropped here,
  // `finish` would find no text and "Hi" would be lost.
  inbox.show(id, 'failed');
  inbox.finish(id, 'refused');
  // The refused words are back under a new id that no press has returned, so `states` doesn't list
  // them.
  expect([inbox.field(), inbox.states()]).toEqual(['Hi', []]);
});
