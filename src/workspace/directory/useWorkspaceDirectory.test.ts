/*
 * Runs the directory hooks together against a simulated phone and service. The tests share one set
 * of phones, which is reset after each of them. Opening waits until rows, contacts and duplicates
 * have settled, and the tests then check that actions reach the workspace, that unchanged rows
 * keep their identity, and that a switch of account leaves nothing of the old one at work.
 */
import { deviceContact } from '@/platform/simulated/addressBook';
import { simulatedPhone } from '@/platform/simulated/phone';
import { eventually, startPhones, type Phones } from '../phone.fixture';

let phones: Phones;
beforeAll(async () => {
  phones = await startPhones();
  await phones.turn('/demo', {});
});
afterEach(() => phones.reset());
afterAll(() => phones.close());

/**
 * The waits let late loading finish before a test compares rows or counts drawings. What is shown
 * is read anew at each call, so a check inside a wait sees the latest drawing.
 */
async function openDirectory() {
  const { app } = phones;
  const phone = await phones.open('maya', function useDirectory() {
    return {
      ...app.useDirectoryControls(),
      ...app.useDirectoryRows(),
      ...app.useDirectoryActions(),
      create: app.useDirectoryCreateContact(),
      input: app.useContactsInputOwner(),
    };
  });
  const shown = () => phone.view.current;
  await eventually(() => expect(shown().create.enabled).toBe(true));
  await eventually(() => expect(shown().rows.some((row) => row.lineLabel)).toBe(true));
  // The service's contacts have come back as people of the device's document.
  await eventually(() =>
    expect(phone.vizez.contacts[0]).toHaveProperty('assistantPreferenceScope'),
  );
  // Duplicates are looked for last, which draws the directory once more.
  await eventually(() => expect(shown().duplicateCount).toBe(1));
  return { phone, shown };
}

test('the directory shows the phone, and its actions reach the workspace', async () => {
  const { phone, shown } = await openDirectory();
  const { id } = shown().rows.find(({ name }) => name === 'Tom Okafor')!;
  expect(shown().myCard?.detail).toBe(`My Card · ${phone.vizez.lines.length} lines · Settings`);
  expect(shown().filters.at(-1)?.id).toBe('follow-up');

  shown().dispatch({ ...shown(), action: 'select', id });
  expect(phone.bridge.contact).toHaveBeenCalledWith(id, undefined);
  const before = shown().rows;
  shown().dispatch({ ...shown(), action: 'favorite', id });
  await eventually(() => expect(phone.workspace.favoriteContacts).toMatchObject([{ id }]));
  // Rows are compared by identity: a row rebuilt without need would appear here beside the
  // favorite and fail the match.
  expect(shown().rows.filter((row) => !before.includes(row))).toMatchObject([
    { id, favorite: true },
  ]);

  // The query is read through the workspace and not by this view, so neither typing nor a refresh
  // that brings nothing new may draw it again.
  const { drawings } = phone.view;
  phone.actions.setQuery('OKAF');
  await phone.vizez.refresh();
  await eventually(() => expect(phone.workspace.getFilteredContacts()).toMatchObject([{ id }]));
  expect(phone.view.drawings).toBe(drawings);
});

test('a contact saved without its country is called there from a line abroad', async () => {
  // Set before the directory opens, so that the import finds it. The number has no country code,
  // and the call must still go to +1 773 although the chosen line is in London.
  simulatedPhone.contacts = [deviceContact(1, 'Dr. Hana Sato', { work: '(773) 555-0164' })];
  const { phone, shown } = await openDirectory();
  const hana = () => shown().rows.find(({ name }) => name === 'Dr. Hana Sato');
  // Just after a launch the contacts may still be opening.
  await eventually(async () => {
    await phone.vizez.importContacts();
    expect(hana()).toBeDefined();
  });
  phone.actions.chooseLine('line-london');
  await eventually(() => expect(phone.workspace.activeLine?.id).toBe('line-london'));
  shown().dispatch({ ...shown(), action: 'call', id: hana()!.id });
  await eventually(() =>
    expect(phone.vizez.calls).toContainEqual(
      expect.objectContaining({ destination: '+17735550164', lineId: 'line-london' }),
    ),
  );
});

test('a shared account has a directory of its own, and nothing of Personal acts in it', async () => {
  const { phone, shown } = await openDirectory();
  // Kept from before the switch, to show at the end that its callbacks refuse to act once another
  // account is shown.
  const personal = shown();
  // Typed only so that the empty query after the switch proves something.
  phone.actions.setQuery('Tom');
  await eventually(() => expect(phone.workspaces.directory.workspaces.length).toBeGreaterThan(1));
  const account = phone.workspaces.directory.workspaces[1]!;
  phone.workspaces.select(account.id);

  await eventually(() => expect(shown()).toMatchObject({ shared: true, ready: true }));
  expect(shown()).toMatchObject({ myCard: null, importAvailable: false, input: null });
  expect(shown().consentText).toContain(account.name);
  expect(phone.workspace.query).toBe('');
  expect([personal.create.createContact(), personal.input?.isCurrent()]).toEqual([false, false]);
});
