/*
 * Runs the number picker's hook against the phone fixture and counts the search requests that it
 * causes. The tests open a picker through openPicker, which brings it to a finished browse search
 * first, then type, star or switch accounts and wait for the state to follow. Where a test claims
 * that no further request is made, it waits 450 ms, longer than the 350 ms that automatic search
 * waits after typing. The phones are shared by the whole file and reset after each test.
 */
import type { NumberDiscoveryResult } from '@/domain';
import { watchSnackbars } from '@/features/settings-kit/saves.fixture';
import { FAMILY, show } from '@/workspace/shared-accounts/family.fixture';
import { eventually, startPhones, type Phones } from '@/workspace/phone.fixture';

const snackbars = watchSnackbars();

const SEARCH = '/v1/numbers/search';

let phones: Phones;
/**
 * Only the type is imported at the top. The hook itself is loaded in beforeAll, after the phones
 * have started, since a plain import would run before them.
 */
let useNumberPicker: typeof import('./useNumberPicker').useNumberPicker;

beforeAll(async () => {
  phones = await startPhones();
  await phones.turn('/demo', {});
  ({ useNumberPicker } = await import('./useNumberPicker'));
});
afterEach(() => phones.reset());
afterAll(() => phones.close());

const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

/**
 * Opens a picker whose text is empty and whose browse search has been answered. The counts begin
 * after that, so a test that does nothing more sees 0 searches.
 */
async function openPicker() {
  const phone = await phones.open('maya', useNumberPicker);
  // Read anew at each call, because every render replaces the object that the hook returns.
  const picker = () => phone.view.current;
  const until = (state: object) => eventually(() => expect(picker()).toMatchObject(state));
  picker().clear();
  await eventually(() => expect(phone.workspace.completedNumberSearch?.mode).toBe('browse'));
  await until({ searching: false });
  // Saved any later, it would undo what another device then chooses.
  await pause(450);
  phones.begin();
  return { phone, picker, until };
}

test('typing asks once, after it has paused, and half a text asks nothing', async () => {
  const { phone, picker, until } = await openPicker();
  picker().setText('7');
  await pause(450);
  // One digit is too little to search, so the ten results of the browse search stay.
  expect(picker()).toMatchObject({ partial: true, results: { length: 10 } });

  for (const text of ['77', '771', '7712']) {
    picker().setText(text);
    await until({ text });
  }
  // Each text restarts the wait, so nothing may have been sent for 77 or 771.
  expect(phones.times(SEARCH)).toBe(0);
  await eventually(() => expect(phone.workspace.completedNumberSearch?.query).toBe('7712'));
  // The answer renders the hook again. This wait shows that the same text isn't then asked for a
  // second time.
  await pause(450);
  expect(phones.times(SEARCH)).toBe(1);
});

test('neither an empty nor a failed answer is asked for again, until the owner does', async () => {
  const { picker, until } = await openPicker();
  picker().setText('New Atlantis');
  await until({ empty: true });
  await pause(450);
  await phones.fault({ path: SEARCH, status: 500 });
  picker().setText('cook');
  await until({ failed: true, searching: false });
  await pause(450);
  // One search for New Atlantis and one for cook. A repeat of either would make it more.
  expect(phones.times(SEARCH)).toBe(2);

  // A retry runs the request directly, which adds exactly one to the count.
  picker().retry();
  await until({ failed: false, error: null, results: { length: 10 } });
  expect(phones.times(SEARCH)).toBe(3);
});

test('a search that the workspace drops is run again', async () => {
  const { phone, until } = await openPicker();
  // Leaves the workspace with no answer, no running search and no failure. In that state even a
  // request that was made before is sent again.
  phone.actions.cancelNumberSearch();
  await eventually(() => expect(phones.times(SEARCH)).toBe(1));
  await until({ searching: false, results: { length: 10 } });
});

// The picker keeps its own text, so a draft that arrives with the digits 55 doesn't change what it
// wants. The shortlist is read from the draft and does follow, both when it is filled and when it
// is emptied.
test("another device's search is left to it, while its shortlist shows here too", async () => {
  const { phone, picker, until } = await openPicker();
  const draft = { ...phone.workspace.numberDraft, mode: 'digits', query: '55' };
  const [{ number, country, locality }] = picker().results as [NumberDiscoveryResult];
  const other = await phones.elsewhere();
  for (const shortlist of [[{ number, country, locality }], []]) {
    await other.post('/v1/numbers/draft', { ...draft, shortlist });
    await until({ shortlist });
    await pause(450);
    expect(phones.times(SEARCH)).toBe(0);
  }
});

test('five numbers can be starred, and one of them checked from another country', async () => {
  const { picker, until } = await openPicker();
  const numbers = picker().results.map(({ number }) => number);
  // Six are tried. The sixth is refused with a message, so the expected length stays at 5.
  for (const [index, number] of numbers.slice(0, 6).entries()) {
    picker().toggleShortlist(number);
    await until({ shortlist: { length: Math.min(index + 1, 5) } });
  }
  expect(snackbars.shown()?.message).toMatch(/^You can compare up to five/);
  expect([...picker().saved]).toEqual(numbers.slice(0, 5));

  picker().chooseCountry('GB');
  await eventually(() => expect(picker().results[0]?.country).toBe('GB'));
  // The shortlist has outlived the change to GB, and its entry brings its own country, which takes
  // the search back to US.
  picker().checkNumber(picker().shortlist[1]!);
  await until({ country: 'US', results: [{ number: numbers[1] }] });
  await pause(450);
  // One search for the new country and one for the check. The check also fills in the text, which
  // mustn't cause a third.
  expect(phones.times(SEARCH)).toBe(2);
});

test("undoing a cleared shortlist puts it back, but never into another account's", async () => {
  const { phone, picker, until } = await openPicker();
  // Clears the shortlist and hands back the undo action, so that a test can call it later, even
  // when its snackbar is no longer in use.
  const undoClearing = async () => {
    picker().clearShortlist();
    await until({ shortlist: [] });
    return snackbars.shown()!.action!.onPress;
  };
  // Starts from an empty shortlist, whatever earlier tests have left in the draft.
  phone.actions.updateNumberDraft({ shortlist: [] });
  await until({ shortlist: [] });
  picker().toggleShortlist(picker().results[7]!.number);
  await until({ shortlist: { length: 1 } });
  const { shortlist } = picker();

  await undoClearing();
  await snackbars.press();
  await until({ shortlist });

  await undoClearing();
  picker().toggleShortlist(picker().results[3]!.number);
  // It would take the newly starred number away.
  expect(snackbars.shown()).toBeUndefined();
  await until({ shortlist: { length: 1 } });

  const undo = await undoClearing();
  await show(phone, FAMILY);
  // The action was taken from Personal's snackbar and is called while the shared account is open.
  undo();
  // Leaves time for a wrongly restored shortlist to show up before it is checked.
  await pause(50);
  expect(picker().shortlist).toEqual([]);
});

test("a shared account shows nothing of Personal's search", async () => {
  const { phone, picker, until } = await openPicker();
  picker().setText('cook');
  await eventually(() => expect(picker().results[0]?.match.kind).toBe('word'));
  picker().toggleShortlist(picker().results[0]!.number);
  await eventually(() => expect(picker().saved).toContain(picker().results[0]!.number));
  // Half a text, so that this picker asks nothing of the other account: in the app it would close.
  picker().setText('7');
  await until({ partial: true });

  await show(phone, FAMILY);
  // Both the results and the draft are checked, as the star and the typed word are kept in
  // different places from the found numbers.
  expect(phone.workspace).toMatchObject({
    numberResults: [],
    numberDraft: { query: '', shortlist: [] },
  });
});
