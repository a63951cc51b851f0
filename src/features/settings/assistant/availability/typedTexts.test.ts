/*
 * Checks that a text typed in "What callers hear" is saved, or its refusal told, when the user is
 * taken away with the field still open. `type` mounts the settings hook with the text field's hook
 * and types into it; a test then sends the app to the background or rings a call for another
 * account. The phones are shared by all tests, so each one ends by returning to the foreground and
 * resetting them.
 */
import { watchSnackbars } from '@/features/settings-kit/saves.fixture';
import { simulatedPhone } from '@/platform/simulated/phone';
import { type CallingPhones, startCallingPhones } from '@/workspace/calls/callingPhone.fixture';
import { eventually } from '@/workspace/phone.fixture';
import { FAMILY, untilShown } from '@/workspace/shared-accounts/family.fixture';

jest.mock('@/features/sections', () => ({}));

jest.setTimeout(30_000);

const SAVE = '/v1/settings/owner-availability/compare-and-set';
const NOT_SAVED = "Couldn't save what callers hear.";

let phones: CallingPhones;
const snackbars = watchSnackbars();

beforeAll(async () => {
  phones = await startCallingPhones();
});
afterEach(async () => {
  simulatedPhone.foreground();
  await phones.hangUpAndReset();
});
afterAll(() => phones.close());

/**
 * Read through another phone, so a match shows that the text has reached the service and isn't
 * just this app's own state.
 */
const stored = async () =>
  (await (await phones.elsewhere()).get('/v1/workspace')).body.ownerAvailability.publicLine;

/** The app with "What callers hear" open, and the text typed in it. */
async function type(text: string) {
  const { useAvailabilitySettings } = await import('./useAvailabilitySettings');
  const { useNativeSavedText } = await import('@/features/settings-kit');
  // Set anew at each render of the hook below, so it holds the latest handlers once the phone is
  // open.
  let field!: ReturnType<typeof useNativeSavedText>;
  const phone = await phones.openForCalls(function useField() {
    const { availability, savePublicLine } = useAvailabilitySettings();
    field = useNativeSavedText({ value: availability.publicLine, save: savePublicLine });
  });
  field.onChange(text);
  return phone;
}

test('a text is saved as the app is left, though its field stays open', async () => {
  await type('Back on Tuesday.');
  simulatedPhone.background();
  await eventually(async () => expect(await stored()).toBe('Back on Tuesday.'));
});

test('what is refused while the app is away is told', async () => {
  // Set before typing, so that the save triggered by leaving meets the refusal.
  await phones.fault({ path: SAVE, status: 400 });
  await type('Back on Friday.');
  simulatedPhone.background();
  await eventually(() => expect(snackbars.shown()?.message).toBe(NOT_SAVED));
});

test.each([
  ['is saved', {}, true, undefined],
  ['is told when it is refused', { status: 400 }, false, NOT_SAVED],
  ['is told when it is refused after the move', { status: 400, delayMs: 3000 }, false, NOT_SAVED],
])('a text that a family’s call interrupts %s', async (text, fault, isSaved, notice) => {
  // The row's title doubles as the typed text. A save takes 300 ms unless the row sets its own
  // delay, as the last one does with 3000.
  await phones.fault({ path: SAVE, delayMs: 300, ...fault });
  const phone = await type(text);
  await phones.ring({ account: FAMILY, from: '+12025550112', known: true });
  await phones.pass(8000);
  await eventually(() => expect(phone.vizez.activeCallOwner?.accountId).toBe(FAMILY));
  await phone.vizez.answerCall();
  await untilShown(phone, FAMILY);
  // Both are compared in one retried check, so the stored text and the notice have to be right at
  // the same moment.
  await eventually(async () =>
    expect([(await stored()) === text, snackbars.shown()?.message]).toEqual([isSaved, notice]),
  );
});
