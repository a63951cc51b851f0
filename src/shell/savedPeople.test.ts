/*
 * Checks that a caller bears the same name in each place that shows one, before and after the
 * phone's contacts are imported. `openPlaces` mounts the hooks of those places together and writes
 * what they say into `seen`. `expectEverywhere` then rings from a number, waits until the places
 * agree, and hangs up before the next call. The calls share one phone, so they have to run one
 * after another.
 */
import { setRecordingException } from '@/domain';
import { deviceContact } from '@/platform/simulated/addressBook';
import { simulatedPhone } from '@/platform/simulated/phone';
import { selectPeople } from '@/workspace/inbox/peopleSelectors';
import { startCallingPhones, type CallingPhones } from '@/workspace/calls/callingPhone.fixture';
import { eventually } from '@/workspace/phone.fixture';

const ELENA = '+12025550119';
const ELENA_AT_HOME = '+12025550118';
const PARENTS = '+16175550153';
/**
 * This number is in no phone contact; the test saves it under two names through the service.
 */
const SAVED_ANEW = '+13125550110';

/**
 * Covers two cases: one person with two numbers, and two people who share one number.
 */
const addressBook = [
  deviceContact(1, 'Elena', { mobile: '(202) 555-0119', home: '(202) 555-0118' }),
  deviceContact(2, 'Mom', { home: '(617) 555-0153' }),
  deviceContact(3, 'Dad', { home: '(617) 555-0153' }),
];

let phones: CallingPhones;
beforeAll(async () => void (phones = await startCallingPhones()));
afterAll(() => phones.close());

/** Rings the app, and tells what each place that names a caller calls them. */
async function openPlaces() {
  const { useCallView } = await import('@/features/call/model/useCallView');
  const { useRecipient } = await import('@/features/dialer/assistant-call/task/recipient');
  const { useSavedPerson } = await import('@/features/dialer/dial/useDialStatus');
  const { useListedPeople } =
    await import('@/features/settings/assistant/recording/useListedPeople');
  const { useConversationDetails } = await import('@/features/threads/useConversationDetails');
  const { useCallReview, useVizezState } = phones.app;
  // The hooks below read `number` and `callId` afresh at each render. Changing them shows nothing
  // by itself; the ring and the new destination bring the next render.
  let number = ELENA;
  let callId = '';
  let seen: Record<string, string | null | undefined> = {};

  const phone = await phones.openForCalls(() => {
    const { lines, callRecording, activeCall } = useVizezState((vizez) => vizez);
    // The caller is put on the list of exceptions here, as that page can only name people who are
    // on it.
    const exceptions = setRecordingException(callRecording, [number], true);
    const review = useCallReview(callId);
    // Replaced as a whole at each render, so it holds the latest answers and none from an earlier
    // caller.
    seen = {
      banner: activeCall?.name,
      'call screen': useCallView()?.view.identity.title,
      conversation: useConversationDetails(number, lines[0]?.id ?? '').name,
      keypad: useSavedPerson(number)?.name,
      'assistant’s page': useRecipient().name,
      'Don’t record': useListedPeople(exceptions).find(({ numbers }) => numbers.includes(number))
        ?.name,
      details: review?.contactName,
      speaker: review?.call.name,
    };
  });

  return {
    phone,
    async expectEverywhere(caller: string, name: string) {
      number = caller;
      phone.actions.setDestination(caller);
      callId = await phones.ring({ from: caller, known: true });
      // Builds the expected result from the same keys with one name for all, so a place that has
      // no name fails as surely as one with a wrong name.
      const named = (places: object) =>
        Object.fromEntries(Object.keys(places).map((place) => [place, name]));
      // The places catch up at different moments, so the comparison is repeated until they agree.
      await eventually(() => expect(seen).toEqual(named(seen)));
      const row = selectPeople(phone.vizez).find(({ numbers }) => numbers.includes(caller));
      expect(row?.name).toBe(name);
      await phones.turn('/calls/hang-up', { callId });
      // Waiting for `activeCall` to clear keeps this call from being taken for the next one.
      await eventually(() => {
        const card = { number: caller, name };
        expect(simulatedPhone.callerCards).toContainEqual(expect.objectContaining(card));
        expect(phone.vizez.activeCall).toBeNull();
      });
    },
  };
}

test('a caller has one name everywhere, before and after the contacts are imported', async () => {
  const elsewhere = await phones.elsewhere();
  for (const name of ['Kate Lindtt', 'Kate Lindt']) {
    // Both names go to the same number. The places are expected to show them joined and in
    // alphabetical order, not in the order of saving.
    await elsewhere.post('/v1/contacts', { name, number: SAVED_ANEW });
  }
  // The phone has its contacts from the start, but the first two checks run before
  // `importContacts` is called.
  Object.assign(simulatedPhone, { contacts: addressBook, contactsPermission: 'granted' });
  const { phone, expectEverywhere } = await openPlaces();
  await expectEverywhere(ELENA, 'Elena Moretti');
  await expectEverywhere(SAVED_ANEW, 'Kate Lindt, Kate Lindtt');
  await phone.vizez.importContacts();
  await expectEverywhere(ELENA, 'Elena Moretti');
  await expectEverywhere(ELENA_AT_HOME, 'Elena Moretti');
  await expectEverywhere(PARENTS, 'Dad, Mom');
  await expectEverywhere(SAVED_ANEW, 'Kate Lindt, Kate Lindtt');
});
