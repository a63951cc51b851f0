/*
 * Saves a list through an in-memory service and records each send, reload and apply as a step, so
 * that a test can compare the whole order of calls. The mishaps given to `service` are used up one
 * per send, across a first save and its retry, and later sends succeed. `failureOf` turns an
 * expected rejection into a value, whose `retry` then continues against the same service state.
 */
import { SettingReviewRequired } from '@/domain';
import { saveSettingDocument, type SettingSaveOptions } from './saveSettingDocument';
import { SettingWriteFailure } from './settingFailures';

type Options = SettingSaveOptions<string[]>;
type Mishap = 'lost before' | 'lost after' | 'other device' | 'wrong receipt';

const conflict = Object.assign(new Error('Changed elsewhere.'), { status: 409 });

/** A service with one list, to which the save adds "mine". Each send meets the next mishap. */
function service(...mishaps: Mishap[]) {
  const state = {
    stored: { settings: [] as string[], revision: 0 },
    steps: [] as string[],
    current: true,
  };
  // Puts a new object in place of the old one, so the `current` that the options took at the start
  // stays at revision 0.
  const store = (settings: string[]) =>
    (state.stored = { settings, revision: state.stored.revision + 1 });
  const confirmed: Options['confirmed'] = {
    isCurrent: () => state.current,
    isValue: Array.isArray,
    apply: ({ settings, revision }) => state.steps.push(`apply ${settings} @${revision}`),
    // A save that falls back on this shows up as "Offline." in a test.
    refresh: () => Promise.reject(new Error('Offline.')),
  };
  const options: Options = {
    current: state.stored,
    // The set makes the change repeatable: applied to a list that already holds "mine", it adds
    // nothing.
    change: (list) => [...new Set([...list, 'mine'])],
    async send({ expectedRevision, replacement }) {
      state.steps.push(`send @${expectedRevision}`);
      const mishap = mishaps.shift();
      if (mishap === 'lost before') throw new Error('Timed out.');
      // The other write comes first and raises the revision, so the send that expected the old one
      // meets the conflict below.
      if (mishap === 'other device') store([...state.stored.settings, 'theirs']);
      if (expectedRevision !== state.stored.revision) throw conflict;
      const { revision } = store(replacement);
      // The list is already stored here, unlike with "lost before", yet the caller sees the same
      // error for both.
      if (mishap === 'lost after') throw new Error('Timed out.');
      return { value: replacement, revision: mishap === 'wrong receipt' ? revision + 1 : revision };
    },
    async reload() {
      state.steps.push('reload');
      // A copy, so that nothing done to what was read can reach the stored list.
      return structuredClone(state.stored);
    },
    confirmed,
  };
  const save = (changes: Partial<Options> = {}) => saveSettingDocument({ ...options, ...changes });
  return { state, store, options, confirmed, save };
}

async function failureOf(saving: Promise<void>): Promise<SettingWriteFailure> {
  // A save that succeeds gives undefined here and so fails the test below, instead of passing
  // unnoticed.
  const failure = await saving.catch((error: unknown) => error);
  if (failure instanceof SettingWriteFailure) return failure;
  throw new Error(`Not a failure that can be retried: ${failure}`);
}

test('after a conflict the change is made on the newer value', async () => {
  const { state, save } = service('other device');
  await save();
  // The other device's write made revision 1, which the reload reads. The second send expects 1
  // and stores revision 2.
  expect(state.steps).toEqual(['send @0', 'reload', 'send @1', 'apply theirs,mine @2']);
});

// The columns are the mishaps, the message of the first failure, the steps up to it and the steps
// of the retry. In the last row three conflicts in a row end the first save. The other device has
// then written revisions 1 to 3, so the retry sends at 3 and applies 4, with the repeated "theirs"
// reduced to one by the set.
test.each<[Mishap[], string, string[], string[]]>([
  [['lost after'], 'Timed out.', ['send @0'], ['reload', 'apply mine @1']],
  [['lost before'], 'Timed out.', ['send @0'], ['reload', 'send @0', 'apply mine @1']],
  [
    ['lost before', 'other device'],
    'Timed out.',
    ['send @0'],
    ['reload', 'send @0', 'reload', 'send @1', 'apply theirs,mine @2'],
  ],
  [
    ['wrong receipt'],
    'The settings save could not be confirmed. Reconnect to check the saved value.',
    ['send @0'],
    ['reload', 'apply mine @1'],
  ],
  [
    ['other device', 'other device', 'other device'],
    'Changed elsewhere.',
    ['send @0', 'reload', 'send @1', 'reload', 'send @2'],
    ['reload', 'send @3', 'apply theirs,mine @4'],
  ],
])('%j fails, and the retry finishes it', async (mishaps, message, first, again) => {
  const { state, save } = service(...mishaps);
  const failure = await failureOf(save());
  // `splice(0)` also empties the list, so that the steps of the retry are compared alone.
  expect([failure.message, state.steps.splice(0)]).toEqual([message, first]);
  await failure.retry();
  expect(state.steps).toEqual(again);
});

test('a retry sends nothing when a newer document holds the change too', async () => {
  const { state, store, save } = service('lost after');
  const failure = await failureOf(save());
  store(['mine', 'theirs']);
  await failure.retry();
  expect(state.steps).toEqual(['send @0', 'reload', 'apply mine,theirs @2']);
});

test('a retry does not guess when the service holds something unexplained', async () => {
  const { state, save } = service('lost before');
  const { retry } = await failureOf(save());
  // The revision is still the one the save began with, but the list is neither the starting one
  // nor the one that was sent.
  state.stored = { settings: ['odd'], revision: 0 };
  const { message } = await failureOf(retry());
  expect(message).toBe("Couldn't confirm the saved setting. Reconnect and try again.");
});

test('what only a receipt tells must be read, when that was lost', async () => {
  const { confirmed, save } = service('lost after');
  const applyReceipt = jest.fn();
  const { retry } = await failureOf(save({ confirmed: { ...confirmed, applyReceipt } }));
  // The list alone would show "mine" as saved, but with `applyReceipt` given the retry ends in the
  // failing `refresh`.
  expect((await failureOf(retry())).message).toBe('Offline.');
  await service().save({ confirmed: { ...confirmed, applyReceipt } });
  // Exactly one call, from the second save: the lost answer never led to one.
  expect(applyReceipt.mock.calls).toEqual([
    [
      { settings: ['mine'], revision: 1 },
      { value: ['mine'], revision: 1 },
    ],
  ]);
});

test('a refused start sends nothing, and its retry begins with a read', async () => {
  const { state, save } = service();
  const preflight = () => {
    // A thrown string has no message of its own, so the general sentence is expected.
    throw 'no connection';
  };
  const failure = await failureOf(save({ preflight }));
  expect([failure.message, state.steps]).toEqual(['The setting could not be saved.', []]);
  await failure.retry();
  expect(state.steps).toEqual(['reload', 'send @0', 'apply mine @1']);
});

test('a change that cannot be made reaches the caller as it is', async () => {
  const review = new SettingReviewRequired('Review it.');
  const change = () => {
    throw review;
  };
  // `failureOf` would reject this one: it is the very error that was thrown, not a failure with a
  // `retry`.
  await expect(service().save({ change })).rejects.toBe(review);
});

test('after a change of account nothing is applied, and nothing more is sent', async () => {
  const quiet = service();
  const saving = quiet.save();
  // Changed once the save has started but before it is awaited. The answered send then ends
  // quietly without an apply, while the conflict below still reloads and then rejects instead of
  // sending again.
  quiet.state.current = false;
  await saving;
  const { state, save } = service('other device');
  const overtaken = save();
  state.current = false;
  await expect(overtaken).rejects.toThrow('Zandle account changed. Reopen these settings.');
  expect([quiet.state.steps, state.steps]).toEqual([['send @0'], ['send @0', 'reload']]);
});
