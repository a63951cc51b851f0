/*
 * Imports address books in which office numbers have extensions and follows the numbers through
 * the contact card. The first test checks which number is called, texted, named and left
 * unblocked. The second checks which numbers the block list, the work group and the recording
 * exceptions hold after switching on and off. Contacts are put on the simulated phone before the
 * import, and the card is read once the import has reached the view.
 */
import { deviceContact } from '@/platform/simulated/addressBook';
import { simulatedPhone } from '@/platform/simulated/phone';
import { type ContactPhones, startContactPhones } from '@/workspace/contacts/contactPhones.fixture';
import { eventually } from '@/workspace/phone.fixture';

// Its views can't be drawn in plain Node.
jest.mock('@/features/call-details', () => ({}));

let phones: ContactPhones;
beforeAll(async () => {
  phones = await startContactPhones();
});
afterEach(() => phones.startOver());
afterAll(() => phones.close());

test('who is saved with an extension is named, and reached at the office for want of a mobile', async () => {
  const work = '+1 202-555-0107 ext. 204';
  const contacts = [
    deviceContact(1, 'Ana Berg', { work }),
    deviceContact(2, 'Bo Hall', { work: '2025550109,,204#', mobile: '(202) 555-0108' }),
    deviceContact(3, 'Hall Ltd', { work: '202 555 0109' }),
  ];
  // The import reads the simulated phone, so contacts and permission have to be in place before
  // `importContacts` runs.
  Object.assign(simulatedPhone, { contacts, contactsPermission: 'granted' });
  const { useContactCard } = await import('./useContactCard');
  const { useVizezState } = await import('@/workspace');
  const phone = await phones.open(function useCards() {
    const saved = useVizezState((vizez) => vizez.contacts);
    const idOf = (wanted: string) => saved.find(({ name }) => name === wanted)?.id ?? '';
    return [useContactCard(idOf('Ana Berg')), useContactCard(idOf('Bo Hall'))];
  });
  await phone.vizez.importContacts();
  await eventually(() => expect(phone.view.current[1]).toBeDefined());
  // `message` opens a conversation through the bridge, whose last call tells the number that was
  // chosen. Ana has only her office, so the extension is left off and +12025550107 is used. Bo's
  // mobile is second to his office in the book's spelling, yet it goes first.
  const reached = phone.view.current.map((card) => {
    card!.actions.message();
    return [card!.canCall, phone.bridge.conversation.mock.lastCall?.[0]];
  });
  expect(reached).toEqual([
    [true, '+12025550107'],
    [true, '+12025550108'],
  ]);
  const { actions, directory } = phone.workspace.directoryStore;
  const { id } = phone.view.current[1]!.contact;
  const { scope } = directory.getSnapshot();
  // Messaging Bo from his card left the same number as the last call. Without clearing it, the
  // check below would pass even if the directory's action had called nothing.
  phone.bridge.conversation.mockClear();
  await eventually(() =>
    expect(actions.dispatchLegacy({ scope, action: 'message', id })).toBe(true),
  );
  expect(phone.bridge.conversation.mock.lastCall?.[0]).toBe('+12025550108');

  expect(phone.vizez.names.of('+12025550107')?.name).toBe('Ana Berg');
  // The card picks its line by the first number, here Bo's mobile, so a text from that number on
  // line-shop moves the choice there.
  await phones.turn('/texts/receive', { from: '+12025550108', text: 'Hi', lineId: 'line-shop' });
  await eventually(() =>
    expect(phone.view.current[1]!.lineChoice.selectedLineId).toBe('line-shop'),
  );
  // Nor does blocking somebody silence the office that is saved by itself.
  expect(phone.view.current.map((card) => card!.notBlocked)).toEqual([
    ['+12025550107'],
    ['+12025550108'],
  ]);
});

test('whoever has a mobile beside an extension is listed by that, and wholly taken off again', async () => {
  const [mobile, office] = ['+12025550108', '+12025550107'] as const;
  const contacts = [deviceContact(1, 'Bo Hall', { work: `${office},,204#`, mobile })];
  Object.assign(simulatedPhone, { contacts, contactsPermission: 'granted' });
  const { useContactCard } = await import('./useContactCard');
  const { useVizezState } = await import('@/workspace');
  const phone = await phones.open(function useCard() {
    const saved = useVizezState((vizez) => vizez.contacts);
    return useContactCard(saved.find(({ name }) => name === 'Bo Hall')?.id ?? '');
  });
  await phone.vizez.importContacts();
  await eventually(() => expect(phone.view.current).toBeDefined());

  // For each of the three lists, this gives which of Bo's two numbers are on it, mobile first.
  // Other numbers in the lists are left out, so they can't upset the comparison.
  const listed = () =>
    [
      phone.vizez.callerBlockList.numbers,
      phone.vizez.contactGroups.groups.find(({ id }) => id === 'work')?.numbers,
      phone.vizez.callRecording.exceptWhenAll,
    ].map((numbers) => [mobile, office].filter((number) => numbers?.includes(number)));
  const choose = async (on: boolean) => {
    const { setCallsBlocked, setGroup, setRecording } = phone.view.current!.actions;
    await Promise.all([setCallsBlocked(on), setGroup('work', on), setRecording(on)]);
  };
  // Switching on writes the direct number alone, so the office is in none of the lists.
  await choose(true);
  await eventually(() => expect(listed()).toEqual([[mobile], [mobile], [mobile]]));

  // Lists from before have the office too, and only the card can unblock it.
  await phone.vizez.updateCallerBlockList(({ numbers }) => ({
    numbers: [office, ...numbers].toSorted(),
  }));
  // Switching off takes away more than switching on wrote: the office, put in the block list just
  // above, has to go with the mobile.
  await choose(false);
  await eventually(() => expect(listed()).toEqual([[], [], []]));
});
