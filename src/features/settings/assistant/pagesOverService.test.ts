/*
 * Runs the hooks behind the assistant settings pages on a simulated phone against a service that
 * can be made to fail, delay or lose answers. A test opens a hook, acts through its view and waits
 * for the fields it expects, since saves settle later. Snackbars are shared by the tests and
 * pressed by message and action. The phones are started once and reset after each test, so a test
 * can't build on what an earlier one saved.
 */
import { watchSnackbars } from '@/features/settings-kit/saves.fixture';
import { simulatedPhone } from '@/platform/simulated/phone';
import { eventually, type Phones, startPhones } from '@/workspace/phone.fixture';

jest.mock('@/features/sections', () => ({}));
// Packaged files read as 'file 1' or 'file 2', which lets a test tell from the text which sample
// was played.
jest.mock('@/platform/files', () => ({
  readPackagedFile: async (file: number) => `file ${file}`,
  preparePackagedFiles() {},
}));
// Only the warm tone has packaged samples here; the voice test relies on that when it switches to
// calm.
jest.mock('./voice/sampleFiles', () => ({ sampleFiles: { 'marin:warm': 1, 'cedar:warm': 2 } }));

jest.setTimeout(30_000);

let phones: Phones;
const snackbars = watchSnackbars();

beforeAll(async () => {
  phones = await startPhones();
  await phones.turn('/demo', {});
});
afterEach(() => phones.reset());
afterAll(() => phones.close());

const saving = (document: string) => `/v1/settings/${document}/compare-and-set`;
/**
 * Reads the workspace through another client, so the result shows what the service holds and not
 * what the phone assumes.
 */
const stored = async () => (await (await phones.elsewhere()).get('/v1/workspace')).body;

/**
 * view is a function because each render replaces the current value; a result kept in a variable
 * goes stale. until compares only the fields named and retries until they match.
 */
async function open<View>(useView: () => View) {
  const phone = await phones.open('maya', useView);
  const view = () => phone.view.current;
  const until = (fields: object) => eventually(() => expect(view()).toMatchObject(fields));
  return { phone, view, until };
}

/**
 * Waits for both the message and the label before pressing, so that an earlier snackbar isn't
 * pressed by mistake.
 */
async function press(message: string, action: string) {
  await eventually(() =>
    expect(snackbars.shown()).toMatchObject({ message, action: { label: action } }),
  );
  await snackbars.press();
}

async function openAvailability() {
  const { useAvailabilitySettings } = await import('./availability/useAvailabilitySettings');
  return open(useAvailabilitySettings);
}

async function openRecording() {
  const { useRecordingSettings } = await import('./recording/useRecordingSettings');
  const page = await open(useRecordingSettings);
  // Waits for a match, so a query that finds nobody fails here by running out of time.
  const search = async (query: string) => {
    page.view().setQuery(query);
    await eventually(() => expect(page.view().matches).not.toEqual([]));
    return page.view().matches;
  };
  return { ...page, search };
}

// Removing an item also takes back the grants that let groups hear it. The Undo therefore has two
// things to restore, the item and the first group's grant.
test('an Undo that fails halfway is finished by "Try again", grants included', async () => {
  const { view, until } = await openAvailability();
  await view().addItem('Key', 'With Tom');
  await view().allowItem(view().groups[0]!, 'key', true);
  await eventually(() => expect(view().groups[0]!.rule.disclosure).toContain('key'));
  await view().removeItem(view().availability.briefItems.at(-1)!);
  await eventually(() => expect(view().groups[0]!.rule.disclosure).not.toContain('key'));

  // The fault makes the save of the Undo fail, which brings up the second snackbar.
  await phones.fault({ path: saving('owner-availability'), status: 503 });
  await press('Key removed from your brief.', 'Undo');
  await press("Couldn't put back Key.", 'Try again');
  await eventually(() => expect(view().groups[0]!.rule.disclosure).toContain('key'));
  // The second group never had the grant, so the repair must not give it one.
  expect(view().groups[1]!.rule.disclosure).not.toContain('key');

  const onSaved = jest.fn();
  // The trailing space doesn't make this a new item. It is refused as a duplicate, onSaved isn't
  // called, and the brief stays at three items.
  await view().addItem('Key', 'With Tom ', { onSaved });
  expect([snackbars.shown()?.message, onSaved.mock.calls]).toEqual(['Already in your brief', []]);
  await until({ availability: { briefItems: [{}, {}, { key: 'key' }] } });
});

// The first item gets the key 'item', is allowed for a group and then removed. The second takes
// the freed key, so the Undo has to give the first one 'item-2' and move its grant there. Granting
// 'item' again would let the group hear the door code.
test('an Undo opens the item that it puts back, never one that has taken its key', async () => {
  const { view } = await openAvailability();
  const items = () => view().availability.briefItems.slice(-2);
  const heard = () => view().groups[0]!.rule.disclosure;
  await view().addItem('العودة', 'الاثنين');
  await view().allowItem(view().groups[0]!, 'item', true);
  await eventually(() => expect(heard()).toContain('item'));
  await view().removeItem(items().at(-1)!);
  await view().addItem('رمز الباب', '4711');
  // The grant must be gone before the Undo, or the later check couldn't tell an old grant from a
  // wrongly restored one.
  await eventually(() => expect(heard()).not.toContain('item'));

  await press('العودة removed from your brief.', 'Undo');
  await eventually(() => expect(heard()).toContain('item-2'));
  expect(heard()).not.toContain('item');
  expect(items()).toEqual([
    { key: 'item', label: 'رمز الباب', text: '4711' },
    { key: 'item-2', label: 'العودة', text: 'الاثنين' },
  ]);
});

// The draft belongs to the account in which it was typed: it is hidden under the family and is
// back on return, not lost.
test('an item typed for one brief never stands in another account’s form', async () => {
  const { useNewBriefItem } = await import('./availability/useNewBriefItem');
  const { phone, view } = await open(() =>
    useNewBriefItem({ editable: true, addItem: async () => true }),
  );
  // Selecting an account before the workspaces have settled would race with their loading.
  await eventually(() => expect(phone.workspaces.settled).toBe(true));
  view().setLabel('Key');
  phone.workspaces.select('workspace:family');
  await eventually(() => expect(view().label).toBe(''));
  phone.workspaces.select('account-maya');
  await eventually(() => expect(view().label).toBe('Key'));
});

test('a recording change whose answer is lost is not sent again', async () => {
  const { view, until, search } = await openRecording();
  const [tom] = await search('tom');
  // The answer is lost after the service has handled the change, so the phone can't tell at first
  // whether it was saved.
  await phones.fault({ path: saving('call-recording'), lose: 'after' });
  expect(await view().add(tom!)).toBe(true);
  await until({ query: '', people: [{}, {}, { name: 'Tom Okafor' }] });
  // One request in total shows that the outcome was confirmed without repeating the write.
  expect(phones.times(saving('call-recording'))).toBe(1);
});

test('two people added from one search are both listed', async () => {
  const { view, search } = await openRecording();
  const [one, other] = await search('ar');
  // Both adds start before either is saved. If the second were built on the list as it was before
  // the first, one person's numbers would be missing from the stored exceptions.
  expect(await Promise.all([view().add(one!), view().add(other!)])).toEqual([true, true]);
  expect((await stored()).callRecording.exceptWhenAll).toEqual(
    expect.arrayContaining([...one!.numbers, ...other!.numbers]),
  );
});

test('one sample plays at a time, and a stopped one is never heard of again', async () => {
  const { useVoiceSettings } = await import('./voice/useVoiceSettings');
  const { phone, view, until } = await open(useVoiceSettings);
  // The first playback fails, and 'Try again' plays Marin. Cedar then takes over, and pressing it
  // a second time stops it.
  simulatedPhone.failNext('playVoicePreview');
  view().play('marin');
  await press("Couldn't play Marin.", 'Try again');
  view().play('cedar');
  await until({ preview: { voice: 'cedar', phase: 'playing' } });
  view().play('cedar');
  await until({ preview: undefined });
  // The failed attempt leaves no entry, so exactly two samples were played.
  expect(simulatedPhone.voicePreviews).toEqual(['file 1', 'file 2']);

  await Promise.all([view().chooseTone('calm'), view().chooseLanguage('ur')]);
  await until({ persona: { tone: 'calm', defaultLanguage: 'ur' } });
  // With the calm tone no packaged sample fits, so the preview comes from the service. The delay
  // keeps it in the 'preparing' phase long enough to close the phone.
  await phones.fault({ path: '/v1/settings/assistant-persona/preview', delayMs: 100 });
  view().play('marin');
  await until({ preview: { phase: 'preparing' } });
  phone.close();
  // 300 ms outlasts the 100 ms delay, so a late answer would have shown up as a third preview or a
  // snackbar.
  await new Promise((resolve) => setTimeout(resolve, 300));
  expect([simulatedPhone.voicePreviews.length, snackbars.shown()]).toEqual([2, undefined]);
});

test('recognition turns on, and a failed removal is repaired from its row', async () => {
  const { useCallerRecognition } = await import('./recognition/useCallerRecognition');
  const { recognitionActions, recognitionFooter } =
    await import('./recognition/recognitionWording');
  const { view, until } = await open(useCallerRecognition);
  await view().setEnabled(true);
  await until({ enabled: true, editable: true });
  // The pattern asks for a count that doesn't start with 0, so 'numbers can be matched' has to
  // follow a real upload.
  expect(recognitionFooter(view())).toMatch(/\n\n[1-9]\d* numbers can be matched\./);

  await phones.fault({ path: '/v1/contacts/screening', status: 503 });
  // The failed removal rejects, and recognition stays on in the view because the contacts haven't
  // been removed yet. The row then offers the retry, which is its first action.
  await expect(view().setEnabled(false)).rejects.toThrow();
  await until({ enabled: true, retry: { label: 'Removing contacts failed. Retry removal' } });
  recognitionActions(view())[0]!.onPress();
  await until({ enabled: false, retry: null });
});

test('the hotline PIN is set, changed and removed; a refusal locks the form', async () => {
  const { useOwnerHotlineSettings } = await import('./hotline/useOwnerHotlineSettings');
  const { view, until } = await open(() => useOwnerHotlineSettings('account-maya', 'Maya'));
  const emptied = { pin: '', repeatPin: '', busy: null };
  // Waits until the form is idle before typing, and until it can be saved before returning. Both
  // fields get the same PIN, so the repeat matches.
  async function type(pin: string) {
    await until({ busy: null });
    view().setPin(pin);
    view().setRepeatPin(pin);
    await until({ canSave: true });
  }
  // The first save sets the PIN at revision 1 and the second changes it at revision 2. The fields
  // are emptied after each.
  for (const [pin, revision] of [['123456', 1] as const, ['654321', 2] as const]) {
    await type(pin);
    await view().save();
    await until({ ...emptied, status: { pinSet: true, revision } });
  }

  await type('111111');
  // A 409 leaves the form unsure of what is stored, so the status becomes null. Returning to the
  // foreground clears the error and brings the status back, which has to happen before the
  // removal.
  await phones.fault({ path: '/v1/owner-hotline/save', status: 409 });
  await view().save();
  await until({ ...emptied, status: null, error: expect.stringMatching('not be confirmed') });
  simulatedPhone.background();
  simulatedPhone.foreground();
  await until({ error: '', status: { pinSet: true } });
  await view().remove();
  await until({ status: { pinSet: false }, message: expect.stringMatching('PIN removed') });
});

// Settings saved through three routes are checked together by their effect on calls: a blocked
// number is declined, while a known caller reaches the assistant and isn't recorded.
test('what is set decides the next calls', async () => {
  const recording = await openRecording();
  await recording.view().chooseMode('none');
  const blocked = '+12025550175';
  await recording.phone.vizez.updateCallerBlockList((list) => ({ ...list, numbers: [blocked] }));
  await (await openAvailability()).view().chooseState('away');

  // The blocked call comes first and must be declined even though the owner is away and the
  // assistant is taking calls.
  const declined = await phones.turn('/calls/ring', { from: blocked });
  const taken = await phones.turn('/calls/ring', { from: '+12025550133', known: true });
  expect(declined).toMatchObject({ summary: expect.stringMatching(/^Declined/) });
  expect(taken).toMatchObject({ participation: 'assistant_active', recordAudio: false });
  // Plays both calls to their end.
  await phones.turn('/clock', { ms: 600_000 });
});
