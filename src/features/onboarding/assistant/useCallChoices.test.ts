/*
 * Runs the hook on phones from the fixture and checks what a save leaves stored when it fails,
 * overlaps a new choice or follows a change made elsewhere. Each test opens its own page, chooses
 * a mode, saves, and then reads the stored mode through another client. The phones are started
 * once and reset after each test.
 */
import { watchSnackbars } from '@/features/settings-kit/saves.fixture';
import { eventually, type Phones, startPhones } from '@/workspace/phone.fixture';

jest.mock('@/features/sections', () => ({}));
jest.mock('@/features/settings/assistant/voice/sampleFiles', () => ({ sampleFiles: {} }));
jest.setTimeout(30_000);

const SAVING = '/v1/settings/call-recording/compare-and-set';
const failure = "Couldn't save your choices.";

let phones: Phones;
const snackbars = watchSnackbars();

beforeAll(async () => {
  phones = await startPhones();
});
afterEach(() => phones.reset());
afterAll(() => phones.close());

/**
 * Asks through a client of its own, so the answer is what was stored and not what the page shows.
 */
const savedMode = async () =>
  (await (await phones.elsewhere()).get('/v1/workspace')).body.callRecording.mode;

async function openStep() {
  const { useCallChoices } = await import('./useCallChoices');
  const onSaved = jest.fn();
  const phone = await phones.open('maya', () => useCallChoices(onSaved));
  const { view } = phone;
  // Waits for the new mode to be rendered, because a save reads the choices of the latest render.
  // Saving right after `change` could send the old ones.
  const choose = async (mode: 'all' | 'none') => {
    view.current.change({ mode });
    await eventually(() => expect(view.current.choices.mode).toBe(mode));
  };
  return { view, phone, choose, onSaved };
}

test('"Try again" saves what failed, and is gone once the owner has chosen anew', async () => {
  const { view, choose, onSaved } = await openStep();
  await choose('all');
  // One failure is for the save and one for the press on "Try again", which has to offer itself
  // once more. The save after that goes through.
  await phones.fault({ path: SAVING, status: 503, times: 2 });
  await view.current.save();
  await snackbars.press();
  await eventually(() => expect(snackbars.shown()?.message).toBe(failure));
  await choose('none');
  expect(snackbars.shown()).toBeUndefined();
  await view.current.save();
  expect([await savedMode(), onSaved.mock.calls.length]).toEqual(['none', 1]);
});

test.each([
  ['succeeds', {}],
  ['fails', { status: 503 }],
])('a choice made during a save that %s is the one that is kept', async (_end, fault) => {
  const { view, choose, onSaved } = await openStep();
  await choose('all');
  // The delay leaves time to choose 'none' while 'all' is on its way. After a success the hook
  // sees the newer choice and saves again by itself; after a failure the press on the snackbar
  // sends it. Either way `onSaved` is called once.
  await phones.fault({ path: SAVING, delayMs: 200, ...fault });
  const saving = view.current.save();
  await choose('none');
  await saving;
  if (snackbars.shown()) await snackbars.press();
  await eventually(() => expect(onSaved).toHaveBeenCalledTimes(1));
  expect(await savedMode()).toBe('none');
});

test('a recording choice that was made elsewhere since the last save stays', async () => {
  const { view, phone, choose } = await openStep();
  await choose('all');
  await view.current.save();
  // The save before this cleared the page's own changes, so the next one starts from the stored
  // 'none' and doesn't send 'all' again.
  await phone.vizez.updateCallRecording((settings) => ({ ...settings, mode: 'none' }));
  await view.current.save();
  expect([await savedMode(), view.current.choices.mode]).toEqual(['none', 'none']);
});
