/*
 * Checks how contacts are labelled, filtered, merged and given a language, and which calls and
 * lines belong to a number. Most cases start from a few shared fixtures and change only the field
 * in question. Where a result must be the same object and not just an equal one, toBe is used in
 * place of toEqual.
 */
import { ana, ben, contact, london, noon, record, text, work } from '../records.fixture';
import { contactDisplayDetail, contactDisplayName } from './contactLabels';
import { projectContacts, retainUnseenContacts, workspaceContactsForDisplay } from './contactList';
import { contactNumberCalls, recentConversationLine } from './numberHistory';
import { accountNames } from './savedNames';

// The rows follow the order of fallbacks: name, company, then the first number that isn't blank.
// The detail is empty where it would only repeat the name. In the fifth row two spellings of one
// number give no count; in the sixth two different numbers do.
test.each([
  [{ name: ' Ana ', organization: 'Acme', relationship: 'Client' }, 'Ana', 'Acme · Client'],
  [{ name: '+1 202 555 0123', vizezNumber: ana }, '(202) 555-0123', ''],
  [{ name: ' ', organization: 'Acme' }, 'Acme', ''],
  [{ name: '', vizezNumbers: [' ', ana] }, '(202) 555-0123', ''],
  [{ name: 'Ana', vizezNumber: ana, vizezNumbers: ['+1 202-555-0123'] }, 'Ana', '(202) 555-0123'],
  [{ name: 'Ana', vizezNumbers: [ana, ben] }, 'Ana', '(202) 555-0123 · 2 numbers'],
  [{ name: '' }, 'Unnamed contact', ''],
])('%j shows as "%s" over "%s"', (given, name, detail) => {
  expect([contactDisplayName(given), contactDisplayDetail(given)]).toEqual([name, detail]);
});

// The line has an empty number and a country, so the country alone decides how the national form
// is read: for GB, 07911 123456 loses its leading 0 and becomes +447911123456. The names differ in
// case and a trailing space, which must not make two people.
test.each([
  ['+12025550123', '(202) 555-0123', 'US'],
  ['+447911123456', '07911 123456', 'GB'],
  ['+4915112345678', '0151 12345678', 'DE'],
  ['+33612345678', '06 12 34 56 78', 'FR'],
])(
  'names %s, saved by Google and as "%s" on the phone, by their one name',
  (number, text, country) => {
    const google = contact('Tom Okafor', { vizezNumber: number });
    const contacts = [google, contact('tom okafor ', { vizezNumber: text })];
    const names = accountNames({ contacts, lines: [{ number: '', country }] });
    expect(names.of(number)).toEqual({ name: 'Tom Okafor', contact: google });
  },
);

test('a second number makes a number shared, and an entry that stands twice does not', () => {
  const national = contact('Ana', { vizezNumber: '(202) 555-0123' });
  const contacts = [national, contact('Ben', { vizezNumber: ben, vizezNumbers: [ben, ana] })];
  const isShared = (among: typeof contacts) =>
    accountNames({ contacts: among, lines: [work] }).isShared(ana);
  // The copy has the same id as the original, so the number still has one holder.
  expect([isShared(contacts), isShared([national, { ...national }])]).toEqual([true, false]);
});

test("a number's calls and its last line count only the lines given", () => {
  // One call is on a line that isn't given and one went to another number. Both are later than the
  // rest, so they would come first if they weren't left out.
  const calls = [
    record({ id: 'old', createdAt: 1 }),
    record({ id: 'gone', lineId: 'gone', createdAt: noon + 9 }),
    record({ id: 'other', destination: ben, createdAt: noon + 9 }),
    record({ id: 'new', lineId: london.id }),
  ];
  const lines = [work, london];
  expect(contactNumberCalls(ana, calls, lines).map(({ id }) => id)).toEqual(['new', 'old']);
  // Without a calling code the number is read anew for each line, and on the London line it is no
  // longer the number that was called.
  expect(contactNumberCalls('202 555 0123', calls, lines).map(({ id }) => id)).toEqual(['old']);
  expect(recentConversationLine(ana, lines, [], calls, 'none')).toBe(london.id);
  // Texts are considered before calls, and a call must be strictly later to take over, so the
  // text's line holds.
  expect(recentConversationLine(ana, lines, [text({ incoming: false })], calls, 'none')).toBe(
    work.id,
  );
  expect(recentConversationLine('+12025550199', lines, [], calls, 'none')).toBe('none');
});

describe('the list of contacts', () => {
  test('drops what is malformed', () => {
    const good = contact('Ana', { vizezLabels: [{ number: ana, label: 'Home' }] });
    // Each fault is laid over the good contact by itself, so every record but null fails for one
    // reason.
    const bad = [{ note: 1 }, { vizezNumbers: [1] }, { vizezLabels: [{}] }, { source: null }];
    const records = [null, good, ...bad.map((fault) => ({ ...good, ...fault }))];
    expect(workspaceContactsForDisplay(records)).toEqual([good]);
  });

  test('names after the company whoever has no name', () => {
    const company = { name: ' ', organization: ' Acme ', vizezNumber: ana };
    const [saved] = workspaceContactsForDisplay([contact('Ana', company)]);
    // The device's contacts don't pass through workspaceContactsForDisplay, so their naming has to
    // be checked here as well. Since no number can be read, the contacts come back without any
    // language.
    const [, imported] = projectContacts(
      [saved!],
      [contact('Ben', company)],
      [],
      '',
      () => undefined,
    );
    for (const shown of [saved!, imported!]) {
      expect([shown.name, contactDisplayName(shown), contactDisplayDetail(shown)]).toEqual([
        'Acme',
        'Acme',
        '(202) 555-0123',
      ]);
    }
  });

  test("gives a device's contact that device's language, and none to a shared number", () => {
    const onDevice = contact('Ben', { vizezNumber: ben });
    // Two ids hold one number, so both entries are marked as shared and the French chosen for the
    // first isn't applied.
    const twins = ['Ana', 'Twin'].map((name) => contact(name, { vizezNumber: ana }));
    const preferences = [
      { contactId: 'ana', vizezNumber: ana, assistantLanguage: 'fr' },
      { contactId: 'ben', vizezNumber: ben, assistantLanguage: 'es', deviceId: 'here' },
    ];
    const project = (device: string) =>
      projectContacts(twins, [onDevice], preferences, device, (number) => number);
    expect(project('here')).toEqual([
      ...twins.map((twin) => ({ ...twin, assistantLanguageShared: true })),
      { ...onDevice, assistantLanguage: 'es' },
    ]);
    // Projecting twice must give the same object while the language stays the same.
    expect(project('here')[2]).toBe(project('here')[2]);
    // The preference is stored for the device "here". Under "there" its key doesn't match, and the
    // contact comes back untouched.
    expect(project('there')[2]).toBe(onDevice);
  });

  test('keeps what a partial reading did not see', () => {
    const renamed = contact('Ana', { name: 'Ana Ruiz' });
    const before = ['Ana', 'Ben', 'Deleted'].map((name) => contact(name));
    // The id "deleted" is known to the reading but missing from its result, so that contact goes.
    // Ben wasn't covered and stays, and the renamed Ana takes the old entry's place.
    expect(retainUnseenContacts(before, [renamed], new Set(['deleted']))).toEqual([
      renamed,
      before[1],
    ]);
  });
});
