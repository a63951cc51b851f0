/*
 * Table-driven checks of the rules for members and invitations, run against small hand-made data.
 * One part builds an account from a list of roles, turns it into rows with memberRows and passes
 * those rows to memberActions or roleChange to see what is offered and whether a change asks
 * first. The other part feeds typed text to the recipient helpers: what counts as plausible, what
 * is finally invited and which contacts are suggested.
 */
import type { WorkspaceOverview, WorkspaceRole } from '@/domain';
import { accountNames } from '@/presentation';
import { contact, work } from '@/presentation/records.fixture';
import { inviteSuggestions, plausibleRecipient, recipientToInvite } from './inviteRecipients';
import { memberActions, roleChange } from './memberChanges';
import { memberRows } from './memberRows';

/** The user has the first role; Ben the second. */
function account([yours, bens]: WorkspaceRole[], invited: WorkspaceRole[] = []) {
  // Ben is put first on purpose: the expected menus start with the user's own, so the tests also
  // hold memberRows to moving the user to row 0 and Ben to row 1.
  const members = [
    { id: 'ben', name: 'Ben', role: bens, isYou: false },
    { id: 'me', name: 'Ana', role: yours, isYou: true },
  ];
  const invitations = invited.map((role) => ({ role }));
  // The cast lets a partial object pass as a WorkspaceOverview, so a field that the tested code
  // newly reads would be undefined here without a type error.
  return { workspace: { name: 'Shop', role: yours }, members, invitations } as WorkspaceOverview;
}

test.each<[WorkspaceRole[], string[], string[]]>([
  [['owner', 'member'], [], ['Make an owner', 'Make an admin', 'Remove Ben']],
  [
    ['owner', 'owner'],
    ['Make an admin', 'Make a member'],
    ['Make an admin', 'Make a member', 'Remove Ben'],
  ],
  [['admin', 'member'], [], ['Remove Ben']],
  [['admin', 'admin'], [], []],
  [['member', 'member'], [], []],
])('with the roles %j the user may do %j to themselves and %j to Ben', (roles, own, bens) => {
  const overview = account(roles);
  const changes = { apply: jest.fn(), confirmThen: jest.fn() };
  const menus = memberRows(overview).map((row) =>
    memberActions(changes, overview, row).map(({ label }) => label),
  );
  expect(menus).toEqual([own, bens]);
});

// Lowering Ben asks first only if an invitation is open for the very role he would get: admin to
// member applies with [], but confirms with ['member']. Raising him applies even when the
// invitation matches.
test.each<[WorkspaceRole, WorkspaceRole, WorkspaceRole[], string]>([
  ['member', 'admin', ['admin'], 'apply'],
  ['admin', 'member', [], 'apply'],
  ['admin', 'member', ['member'], 'confirm'],
  ['owner', 'admin', ['member'], 'apply'],
  ['owner', 'admin', ['admin'], 'confirm'],
])('moving Ben from %s to %s, with invitations for %j: %s', (from, to, invited, kind) => {
  const overview = account(['owner', from], invited);
  expect(roleChange(overview, memberRows(overview)[1]!, to).kind).toBe(kind);
});

test('stepping down always asks', () => {
  const overview = account(['owner', 'owner']);
  expect(roleChange(overview, memberRows(overview)[0]!, 'admin')).toMatchObject({
    confirmation: { title: 'Step down to admin?' },
  });
});

// Outer spaces are ignored, inner ones only in numbers. Seven digits pass ('555-01 00'), six
// don't, and a letter after the digits spoils a number.
test.each([
  [' a@b.co ', true],
  ['a@b', false],
  ['a b@c.de', false],
  ['555-01 00', true],
  ['555010', false],
  ['555 0100 x', false],
])('"%s" is a plausible recipient: %s', (text, plausible) => {
  expect(plausibleRecipient(text)).toBe(plausible);
});

// National numbers are tried against the given countries, here GB and US, and come out in
// international form. '555 0100' fits neither and is returned as typed.
test.each([
  ['020 7946 0108', '+442079460108'],
  ['(202) 555\u20110192 ', '+12025550192'],
  [' priya@zandle.example ', 'priya@zandle.example'],
  ['555 0100', '555 0100'],
])('"%s" invites %s', (typed, recipient) => {
  expect(recipientToInvite(typed, ['GB', 'US'])).toBe(recipient);
});

// Names match from the start of a word, so 'ok' finds Okafor but 'afor' finds nobody, and one
// letter is too little. '555 01' occurs in Zoë's and Kim's numbers too, yet the list ends after
// three. A number typed in full suggests nothing.
test.each([
  ['t', []],
  ['ok', ['+12025550164']],
  ['tom', ['+12025550164']],
  ['afor', []],
  ['zoe', ['+12025550133']],
  ['pa', ['+12025550112', '+12025550113']],
  ['555 01', ['+12025550164', '+12025550112', '+12025550113']],
  ['0113', ['+12025550113']],
  ['+12025550113', []],
  ['1-303-555', ['(303) 555-0199']],
])('"%s" suggests %j', (typed, recipients) => {
  // The second Tom has the first one's number in another notation, so 'tom' must yield it once.
  const contacts = [
    contact('Tom Okafor', { vizezNumber: '+12025550164' }),
    contact('Papa', { vizezNumbers: ['+12025550112', '+12025550113'] }),
    contact('Zoë', { vizezNumber: '+12025550133' }),
    contact('Kim', { vizezNumber: '(303) 555-0199' }),
    contact('Tom', {
      vizezNumber: '(202) 555-0164',
      assistantPreferenceScope: 'device',
      source: 'Phone',
    }),
  ];
  const names = accountNames({ contacts, lines: [work] });
  const suggested = inviteSuggestions(contacts, names, typed);
  expect(suggested.map(({ recipient }) => recipient)).toEqual(recipients);
});
