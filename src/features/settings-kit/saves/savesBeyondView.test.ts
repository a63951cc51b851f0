/*
 * Checks what becomes of a setting's save when its view closes, the phone sleeps or its owner
 * signs out. The tests steer delays, losses, the clock and sign-ins through `phones`, and count
 * the requests for a path with `phones.times`. Choices go through `useMode`, typed text through a
 * field hook of its own. What was kept is then read from a newly opened view or from the service.
 * The phones are started once for the file and reset after each test.
 */
import { people } from '../../../../sandbox/people';
import { eventually, startPhones, type Phones } from '@/workspace/phone.fixture';
import { FAMILY, inFamily, sentToFamily, show } from '@/workspace/shared-accounts/family.fixture';

const SETTING = '/settings/call-recording/compare-and-set';
const SAVE = `/v1${SETTING}`;

let phones: Phones;
let useMode: () => { value: 'all' | 'none'; saving: boolean; set(mode: 'all' | 'none'): void };
beforeAll(async () => {
  phones = await startPhones();
  await phones.turn('/demo', {});
  const { useOptimisticSetting } = await import('./useOptimisticSetting');
  const { useVizezActions, useVizezState } = phones.app;
  // Works like a row for the recording mode. The save changes `mode` alone and keeps the other
  // recording settings as they are stored.
  useMode = () => {
    const { updateCallRecording } = useVizezActions();
    return useOptimisticSetting(
      useVizezState((vizez) => vizez.callRecording.mode),
      (mode) => updateCallRecording((settings) => ({ ...settings, mode })),
      undefined,
      'Not saved.',
    );
  };
});
afterEach(() => phones.reset());
afterAll(() => phones.close());

/**
 * Asks the service through `elsewhere` and not the phone under test, whose view may show a choice
 * that was never stored.
 */
const stored = async (person: 'maya' | 'jonas') =>
  (await (await phones.elsewhere(person)).get('/v1/workspace')).body.callRecording?.mode;

// `path` is where the fault is set, `sent` is what is counted. They are the same for the personal
// account and come from two helpers for the shared one.
describe.each([
  ['their own account', 'personal', SAVE, SAVE],
  ['a shared account', FAMILY, inFamily(SETTING), sentToFamily(SETTING)],
])('in %s', (_, account, path, sent) => {
  async function open() {
    const phone = await phones.open('maya', useMode);
    if (account === FAMILY) await show(phone, FAMILY);
    return phone;
  }

  // With two choices, 'none' still waits behind 'all', which is held for 300 ms, when the view
  // closes. With one, the request for 'all' is lost and has to be sent again. Either way more than
  // one request goes out, and the last choice is what a new view shows.
  test.each([
    ['is made while another is being saved', { delayMs: 300 }, ['all', 'none']],
    ['is lost on its way', { delayMs: 300, lose: 'before' }, ['all']],
  ] as const)('a choice that %s when the view ends is saved', async (_, fault, choices) => {
    const phone = await open();
    await phones.fault({ path, ...fault });
    const [first, second] = choices;
    phone.view.current.set(first);
    await eventually(() => expect(phones.times(sent)).toBe(1));
    if (second) phone.view.current.set(second);
    phone.close();
    // Settles once no save is left, so the count that follows isn't taken too early.
    await phones.app.finishSettingSaves();
    expect(phones.times(sent)).toBeGreaterThan(1);
    const next = await open();
    await eventually(() => expect(next.view.current.value).toBe(choices.at(-1)));
  });
});

test('a choice that the phone has slept upon replaces none that was made since', async () => {
  const phone = await phones.open('maya', useMode);
  const before = phone.view.current.value;
  await phones.fault({ path: SAVE, delayMs: 300, lose: 'before' });
  phone.view.current.set(before === 'all' ? 'none' : 'all');
  await eventually(() => expect(phones.times(SAVE)).toBe(1));
  // A day passes while the request is out. Its loss is noticed too late for another try, so the
  // count stays at 1 and the service keeps `before`.
  await phones.turn('/clock', { ms: 24 * 3_600_000 });
  await eventually(() => expect(phone.view.current.saving).toBe(false));
  await phones.turn('/clock', { ms: 0 });
  expect([phones.times(SAVE), await stored('maya')]).toEqual([1, before]);
});

test('what is typed in a field when the view ends is saved', async () => {
  const { useNativeSavedText } = await import('../text/useNativeSavedText');
  const { useVizezActions, useVizezState } = phones.app;
  const useName = () => {
    const { updateOwnerAvailability } = useVizezActions();
    return useNativeSavedText({
      value: useVizezState((vizez) => vizez.ownerAvailability.nameForCallers),
      save: (name) =>
        updateOwnerAvailability((stored) => ({ ...stored, nameForCallers: name })).then(() => true),
    });
  };
  const phone = await phones.open('maya', useName);
  phone.view.current.onChange('Maya R.');
  // Closed straight after typing, with no pause in which the field could have saved by itself
  // beforehand.
  phone.close();
  const next = await phones.open('maya', useName);
  await eventually(() => expect(next.view.current.text).toBe('Maya R.'));
});

test.each([
  ['once the view has ended', false],
  ['which ends the view', true],
])('no choice reaches whoever signs in next, %s', async (_, endsView) => {
  const before = await stored('jonas');
  const phone = await phones.open('maya', useMode);
  await phones.fault({ path: SAVE, delayMs: 1000 });
  const other = phone.view.current.value === 'all' ? 'none' : 'all';
  phone.view.current.set(other);
  await eventually(() => expect(phones.times(SAVE)).toBe(1));
  // Queues behind the first choice, which is held for 1000 ms, so that one save is still waiting
  // when the other person signs in.
  phone.view.current.set(other === 'all' ? 'none' : 'all');
  if (endsView) await phones.enter(people.findIndex(({ id }) => id === 'account-jonas'));
  phone.close();
  if (!endsView) await phones.open('jonas');
  // On a busy machine the second may have left before somebody else signed in.
  const sent = phones.times(SAVE);
  // Longer than the 1000 ms of the first save: a second one sent after it would show in the count.
  await new Promise((resolve) => setTimeout(resolve, 1500));
  expect([phones.times(SAVE), await stored('jonas')]).toEqual([sent, before]);
});

test('no choice is sent once its owner is signed out', async () => {
  const phone = await phones.open('maya', useMode);
  await phones.fault({ path: SAVE, delayMs: 500 });
  phone.view.current.set('none');
  await eventually(() => expect(phones.times(SAVE)).toBe(1));
  phone.view.current.set('all');
  // At this point 'none' is held for 500 ms and 'all' waits behind it. After 1000 ms the count
  // must still be 1, so 'all' was never sent.
  await phones.api.authClient.leave();
  phone.close();
  await new Promise((resolve) => setTimeout(resolve, 1000));
  expect(phones.times(SAVE)).toBe(1);
});
