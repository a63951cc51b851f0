/*
 * Drives the hook as a field would, by typing, committing, rerendering with another stored value
 * and unmounting. Most tests hold their saves open and end them by hand, so that the state during
 * a save can be checked; the two on lost saves go through a real feedback queue instead.
 */
import { SettingWriteFailure } from '@/data';
import { NetworkFailure } from '@/platform/networkFailure';
import { renderHook } from '@/state/renderHook.fixture';
import { finishSettingSaves } from '@/workspace';
import { heldSaves, settled, watchSnackbars } from '../saves.fixture';
import { useSettingSaveFeedback } from '../saves/useSettingSaveFeedback';
import { useNativeSavedText } from './useNativeSavedText';

const snackbars = watchSnackbars();

function showField(stored = 'old') {
  // Each save is recorded as the text sent and the stored value its writer had seen.
  const saves = heldSaves<[value: string, shown: string]>();
  const field = renderHook(
    (value: string) =>
      useNativeSavedText({ value, save: (text, shown) => saves.save([text, shown]) }),
    { props: stored },
  );
  async function enter(text: string) {
    field.current.onChange(text);
    field.current.commit();
    await settled();
  }
  return { field, saves, enter };
}

// "  old " trims to the stored "old", so nothing is sent and the draft starts anew. An empty text
// is a value like others here, since the field opens prefilled.
test.each([
  ['  old ', [], 'old'],
  [' new ', [['new', 'old']], 'new'],
  ['', [['', 'old']], ''],
])('leaving the field with "%s" saves %j', async (typed, sent, text) => {
  const { field, saves, enter } = showField();
  await enter(typed);
  expect([saves.sent, field.current.text]).toEqual([sent, text]);
  // Ends the held save, so that it doesn't outlast the test.
  if (sent.length > 0) await saves.succeed();
});

test('nothing is typed during a save; after a failed one the text stays, to be saved again', async () => {
  const { field, saves, enter } = showField();
  await enter('new');
  // Typing is ignored while a save runs, and so is the commit, which leaves "new" in place.
  await enter('newer');
  expect([field.current.text, field.current.caption('Name')]).toEqual(['new', 'Name · Saving…']);
  await saves.succeed(false);
  expect([field.current.text, field.current.caption('Name')]).toEqual(['new', 'Name · Not saved']);
  // An answer of false counts as refused, and `commit` would not send that again without new
  // typing; `submit` does.
  field.current.submit();
  await settled();
  await saves.succeed();
  expect([saves.sent.length, field.current.caption('Name')]).toEqual([2, 'Name']);
});

// Before anything is typed the draft follows the stored value. From then on it keeps "theirs", the
// value it was typed over, and sends that along even though "theirs again" has arrived since.
test('a value from elsewhere replaces the text, but not one that is being typed', async () => {
  const { field, saves, enter } = showField();
  field.rerender('theirs');
  expect(field.current.text).toBe('theirs');
  field.current.onChange('mine');
  field.rerender('theirs again');
  await enter('mine');
  expect(saves.sent).toEqual([['mine', 'theirs']]);
  await saves.succeed();
});

test('a text that is refused over another device’s shows that one, and then replaces it', async () => {
  const { field, saves, enter } = showField();
  await enter('mine');
  field.rerender('theirs');
  // The failure makes the draft take "theirs" as the value it was made from, so the next save is
  // sent as a knowing replacement of it.
  await saves.succeed(false);
  expect([field.current.text, field.current.news]).toEqual(['mine', 'New value: theirs']);
  field.current.onChange('mine too');
  expect(field.current.news).toBe('New value: theirs');
  await enter('mine too');
  expect(saves.sent[1]).toEqual(['mine too', 'theirs']);
  // Once the stored value equals the text, the draft is over and its news goes with it.
  field.rerender('mine too');
  await saves.succeed();
  expect(field.current.news).toBeUndefined();
});

// The stored "a, b" never equals the typed "a,b", so only the acknowledged save ends the draft.
// The next save then names "a, b" as the value it replaces.
test('a text that is stored in a tidied form is edited on from that form', async () => {
  const { field, saves, enter } = showField('');
  await enter('a,b');
  field.rerender('a, b');
  await saves.succeed();
  expect(field.current.text).toBe('a, b');
  await enter('');
  expect(saves.sent[1]).toEqual(['', 'a, b']);
  await saves.succeed();
});

test.each([
  ['nothing new', 'old'],
  ['a text of another device', 'theirs'],
])('a lost save is made up for by its notice, over %s', async (_, stored) => {
  const write = jest.fn(async () => {});
  const lose = () => Promise.reject(new SettingWriteFailure(new NetworkFailure(), write));
  // The first call of `write` is lost as well, so the save lands only at the second.
  write.mockImplementationOnce(lose);
  const field = renderHook(
    (value: string) => {
      const queue = useSettingSaveFeedback('Not saved.');
      return useNativeSavedText({ value, save: (_text, _shown, how) => queue.save(lose, how) });
    },
    { props: 'old' },
  );
  field.current.onChange('a,b');
  field.current.commit();
  await settled();
  field.rerender(stored);
  expect(field.current.caption('Name')).toBe('Name · Not saved');
  await snackbars.press();
  expect(write).toHaveBeenCalledTimes(2);
  field.rerender('a, b');
  expect([field.current.text, field.current.caption('Name')]).toEqual(['a, b', 'Name']);
  expect(field.current.news).toBeUndefined();
});

// Unmounting commits, but with nothing newly typed that sends only a lost save without news. A
// refusal fails the first condition, and "theirs" brings news that fails the second.
test.each([
  ['a refused text is', new Error('Too long.'), 'old', false],
  ['a lost one is', new NetworkFailure(), 'old', true],
  ['a lost one over another device’s words is', new NetworkFailure(), 'theirs', false],
])(
  'on leaving the page, %s sent again only if that harms nobody',
  async (_, why, stored, isSent) => {
    const write = jest.fn((): Promise<void> => Promise.reject(new SettingWriteFailure(why, write)));
    const field = renderHook(
      (value: string) => {
        const queue = useSettingSaveFeedback('Not saved.');
        return useNativeSavedText({ value, save: (_text, _shown, how) => queue.save(write, how) });
      },
      { props: 'old' },
    );
    field.current.onChange('mine');
    field.current.commit();
    await settled();
    field.rerender(stored);
    expect(field.current.caption('Name')).toBe('Name · Not saved');
    // Forgets the calls made before the page is left, as only those after it count.
    write.mockClear();
    field.unmount();
    await settled();
    expect(write.mock.calls.length > 0).toBe(isSent);
  },
);

test('what is typed is saved when the field goes', async () => {
  const { field, saves } = showField();
  field.current.onChange('new');
  field.unmount();
  // The save starts a step after the commit, so nothing has been sent right at the unmount.
  await settled();
  expect(saves.sent).toEqual([['new', 'old']]);
  await saves.succeed();
});

test('finishing the saves commits a field that is still open, and waits for it', async () => {
  const { field, saves } = showField();
  const finished = jest.fn();
  field.current.onChange('new');
  void finishSettingSaves().then(finished);
  await settled();
  // The open field was committed without a blur, and the promise still waits for the held save.
  expect([saves.sent, finished.mock.calls]).toEqual([[['new', 'old']], []]);
  await saves.succeed();
  expect(finished).toHaveBeenCalled();
});
