/*
 * Drives the search hook with a phone whose searches and saves are answered by hand, so that a
 * test can settle them late, out of order or not at all. `open` draws the hook and hands out the
 * recorded calls, and its `show` draws it again with a changed phone. Actions run through `step`,
 * which waits for the promises they set off before the next check.
 */
import {
  emptyNumberDiscoveryDraft,
  type NumberDiscoveryDraft,
  type NumberDiscoverySearchResponse,
} from '@/domain';
import { act, renderHook } from '@/state/renderHook.fixture';
import { quote } from '../quote.fixture';
import { preferredNumberCountry } from './numberCountries';
import { useNumberDiscoveryController } from './useNumberDiscoveryController';

Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true });

type Phone = Parameters<typeof useNumberDiscoveryController>[0];
type Call<Given, Answer> = {
  given: Given;
  answer(value: Answer): void;
  fail(failure: unknown): void;
};

/** A function whose calls are answered by the test. */
function held<Given, Answer>() {
  // Grows as calls come in, so its length also tells whether a save has started or still waits for
  // its turn.
  const calls: Call<Given, Answer>[] = [];
  const call = (given: Given) =>
    new Promise<Answer>((answer, fail) => calls.push({ given, answer, fail }));
  return { calls, call };
}

function open(fields: Partial<Phone> = {}) {
  const searches = held<object, NumberDiscoverySearchResponse>();
  const saves = held<NumberDiscoveryDraft, NumberDiscoveryDraft>();
  const errors: (string | null)[] = [];
  let phone: Phone = {
    account: { vizezNumber: '+12025550191' },
    workspaceIdentity: 'maya',
    workspaceActivation: { isCurrent: () => true },
    dataProvenance: 'network',
    numberDiscoveryDraft: emptyNumberDiscoveryDraft(),
    searchNumbers: searches.call,
    saveNumberDiscoveryDraft: saves.call,
    ...fields,
  };
  const hook = renderHook(
    (shown: Phone) => useNumberDiscoveryController(shown, (text) => errors.push(text)),
    { props: phone },
  );
  return {
    hook,
    searches: searches.calls,
    saves: saves.calls,
    // Undefined if no text was ever set, and null once one has been taken back.
    error: () => errors.at(-1),
    // Each change is laid over the last phone, so what was changed earlier stays changed.
    show: (changed: Partial<Phone>) => hook.rerender((phone = { ...phone, ...changed })),
    listed: () => hook.current.numberDraft.shortlist.map(({ number }) => number.at(-1)).join(''),
  };
}

const step = (work: () => unknown) => act(async () => void work());

test('changes are saved in order, and a draft of the phone that lacks the last does not undo it', async () => {
  const it = open();
  await step(() => [1, 2].map((line) => it.hook.current.toggleNumberShortlist(quote(line))));
  // Both presses have changed the draft, but the second save waits until the first has settled.
  expect(it.saves).toHaveLength(1);
  // This draft holds only the first number. Taking it over would undo the second press.
  it.show({ numberDiscoveryDraft: it.saves[0]!.given });
  // A failed save still gives the next one its turn: `saves[1]` exists from here on.
  await step(() => it.saves[0]!.fail(new Error('The disk is full.')));
  expect([it.listed(), it.error()]).toEqual(['12', 'The disk is full.']);

  it.show({ numberDiscoveryDraft: it.saves[1]!.given });
  await step(() => it.saves[1]!.answer(it.saves[1]!.given));
  // The phone has shown the last change, so nothing is pending, and this draft from elsewhere
  // replaces the shortlist and brings its country along.
  it.show({ numberDiscoveryDraft: { ...emptyNumberDiscoveryDraft(), country: 'DE' } });
  expect([it.listed(), it.hook.current.country]).toEqual(['', 'DE']);
});

test('a sixth number is refused, while one of the five can be taken off', async () => {
  const it = open();
  const star = (line: number) => step(() => it.hook.current.toggleNumberShortlist(quote(line)));
  // No save is answered in this test: the limit is judged by the draft on screen alone.
  for (const line of [1, 2, 3, 4, 5, 6]) await star(line);
  expect(it.error()).toBe('You can compare up to five numbers. Remove one to add another.');
  await star(2);
  expect([it.listed(), it.error()]).toEqual(['1345', null]);
});

test('nothing of one account reaches the next: no answer, no draft and no waiting save', async () => {
  const it = open();
  await step(() => it.hook.current.searchNumberCountry('GB'));
  await step(() => it.hook.current.toggleNumberShortlist(quote(1)));
  // Functions from this drawing belong to the old activation, so they can show at the end that a
  // late call is refused.
  const before = it.hook.current;
  const activation = before.captureNumberDiscoveryActivation();
  it.show({ workspaceIdentity: 'maya:studio', dataProvenance: 'none' });
  await step(() => it.searches[0]!.answer({ numbers: [quote(1)] }));
  // A save that waited behind this one gets its turn now, but meets `requireSelected` and ends
  // there. The count stays at 1, and the failure isn't shown in the new workspace.
  await step(() => it.saves[0]!.answer(it.saves[0]!.given));

  expect(it.hook.current).toMatchObject({
    country: 'US',
    numberResults: [],
    searchingNumbers: false,
  });
  expect([it.listed(), it.saves.length, it.error()]).toEqual(['', 1, null]);
  expect(activation?.isCurrent()).toBe(false);
  await expect(before.persistNumberDraft()).rejects.toThrow('no longer selected');
});

test("a shared account's choices go through its own right to save", async () => {
  // `admit` doesn't save: it returns the function that does, and the writer calls that in its
  // turn.
  const admit = jest.fn((draft: NumberDiscoveryDraft) => async () => draft);
  const it = open({ numberDraftPersistence: { scope: { isCurrent: () => true }, admit } });
  await step(() => it.hook.current.updateNumberDraft({ label: 'Desk' }));
  expect(admit).toHaveBeenCalledWith(expect.objectContaining({ label: 'Desk' }));
  expect(it.saves).toEqual([]);
});

test('only the latest search shows its results', async () => {
  const it = open();
  await step(() => it.hook.current.searchNumberCountry('US', { mode: 'digits', query: '55' }));
  // No mode is given, so `digits` still holds from the search before, as the completed search
  // below shows.
  await step(() => it.hook.current.searchNumberCountry('US', { query: '555' }));
  // The overtaken search answers first. It must neither show its number nor end the wait for the
  // second.
  await step(() => it.searches[0]!.answer({ numbers: [quote(1)] }));
  expect(it.hook.current).toMatchObject({ searchingNumbers: true, numberResults: [] });
  await step(() => it.searches[1]!.answer({ numbers: [quote(2)] }));
  expect(it.hook.current).toMatchObject({
    searchingNumbers: false,
    numberResults: [quote(2)],
    completedNumberSearch: { mode: 'digits', query: '555' },
  });
});

// A region is sent for the US but emptied for GB. When browsing, blanks become an empty query,
// while a real word makes the search unfit to send.
test.each([
  ['US', { mode: 'place', query: 'Troy', state: 'NY' }, [{ query: 'Troy', state: 'NY' }]],
  ['GB', { mode: 'place', query: 'York', state: 'NY' }, [{ query: 'York', state: '' }]],
  ['US', { mode: 'browse', query: '  ' }, [{ query: '' }]],
  ['US', { mode: 'browse', query: 'pizza' }, []],
] as const)('a search of %s for %j sends %j', async (country, overrides, sent) => {
  const it = open();
  await step(() => it.hook.current.searchNumberCountry(country, overrides));
  // Lists must agree in length here, so an empty one proves that no search went out.
  expect(it.searches.map(({ given }) => given)).toMatchObject(sent);
});

test.each([
  [{ status: 400 }, 'Its own words.'],
  [{ code: 'NUMBER_DISCOVERY_UNSUPPORTED' }, 'Its own words.'],
  [{ status: 503 }, "Couldn't load US numbers. Your search and shortlist are saved; try again."],
])('a search that fails with %j says "%s"', async (fields, text) => {
  const it = open();
  await step(() => it.hook.current.openNumberSearch());
  await step(() => it.searches[0]!.fail(Object.assign(new Error('Its own words.'), fields)));
  expect(it.hook.current).toMatchObject({ numberSearchFailed: true, searchingNumbers: false });
  expect(it.error()).toBe(text);
});

test('without a country, opening the sheet searches nothing', async () => {
  // The +33 number belongs to a country without numbers on offer, so there is no country to search
  // in.
  const it = open({ account: { vizezNumber: '+33639981234' } });
  await step(() => it.hook.current.openNumberSearch());
  expect(it.searches).toEqual([]);
});

// The account's number outranks the locale: +49 gives DE despite `en-GB`, and +33 gives nothing
// rather than falling back to GB. Without a number the locale's region decides; it is found behind
// a script, as in `zh-Hant-US`, and a bare `de` has none.
test.each([
  ['+4930901820', 'en-GB', 'DE'],
  ['+33639981234', 'en-GB', ''],
  [undefined, 'en-GB-u-hc-h12', 'GB'],
  [undefined, 'zh-Hant-US', 'US'],
  [undefined, 'de', ''],
])('the number %s and the locale %s prefer "%s"', (number, locale, country) => {
  expect(preferredNumberCountry(number, locale)).toBe(country);
});
