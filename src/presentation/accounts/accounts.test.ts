/*
 * Checks the wording for accounts against exact texts: the switcher's rows as they are spoken, the
 * home heading, whom a number reaches, the preview of a new account and the list made from typed
 * expertise. Rows and numbers are built by the real functions from small records, so a change of
 * wording in a helper shows up here too.
 */
import type { LineAudience } from '@/domain';
import { london, work } from '../records.fixture';
import { accountEntries, homeHeading, spokenAccount } from './accountEntries';
import { accountNumbers } from './accountNumbers';
import { expertiseList } from './members';
import { callPreview, createLabel } from './newAccount';

const personal = {
  id: 'p',
  name: 'Personal',
  kind: 'personal',
  lineCount: 0,
  memberCount: 1,
} as const;
const shop = { id: 's', name: 'Shop', kind: 'business', lineCount: 1, memberCount: 1 } as const;

test.each([
  [[], 'No numbers yet'],
  [[work], 'Work'],
  [[{ number: work.number }], '(415) 555-0100'],
  [[work, london], '2 lines'],
])('the personal account comes first, and with %j says %s', (lines, detail) => {
  // The personal account is given last, so its first place in the result comes from the sorting.
  // The two shops must keep their order.
  const workspaces = [shop, { ...shop, id: 't', lineCount: 0, memberCount: 3 }, personal];
  expect(accountEntries({ workspaces }, 's', lines).map(spokenAccount)).toEqual([
    `Personal, ${detail}`,
    'Shop, 1 line · 1 member, current account',
    'Shop, No numbers yet · 3 members',
  ]);
});

test('Home names its account only when there is another to choose or to join', () => {
  expect(homeHeading({ workspaces: [personal], invitations: [] }, personal)).toBe('Home');
  // An invitation counts by being there, so an empty object will do for one.
  expect(homeHeading({ workspaces: [personal], invitations: [{}] }, personal)).toBe('Personal');
});

test.each<[LineAudience, number | undefined, string, string]>([
  [{ kind: 'shared' }, undefined, 'Shared with everyone', 'shared'],
  [{ kind: 'shared' }, 5, 'Not in use yet', 'unused'],
  [{ kind: 'member', membershipId: 'me' }, undefined, 'Assigned to you', 'assigned'],
  [{ kind: 'member', membershipId: 'ben' }, undefined, 'Assigned to Ben', 'assigned'],
  [{ kind: 'member', membershipId: 'gone' }, undefined, 'Assigned to a former member', 'assigned'],
])('a number given to %j until %s reads %s', (audience, endedAt, words, reach) => {
  // With an `endedAt` of 5 the shared number reads as unused: only an undefined end makes an
  // allocation current.
  const [row] = accountNumbers({
    lines: [work],
    allocations: [{ lineAssignmentId: work.id, audience, endedAt }],
    members: [
      { id: 'me', name: 'Ana', isYou: true },
      { id: 'ben', name: 'Ben', isYou: false },
    ],
  });
  expect(row).toMatchObject({ title: 'Work', detail: `(415) 555-0100 · ${words}`, reach });
});

// A name of blanks counts as none, and the kind 'other' reads as a business.
test.each([
  [' Shop ', 'business', 'Caller · Shop', 'Create Shop'],
  [' ', 'family', 'Caller · Your family', 'Create family'],
  ['', 'other', 'Caller · Your business', 'Create business'],
])('a new account "%s" of kind %s previews as %s', (name, kind, title, button) => {
  expect([callPreview(name, kind).title, createLabel(name, kind)]).toEqual([title, button]);
});

// Blank parts are dropped, and the ninth part is beyond the limit of eight. In the last row the
// cut at 50 would split the emoji, which takes two UTF-16 units after 49 letters, so it goes as a
// whole.
test.each([
  ['a, ,b,,c', ['a', 'b', 'c']],
  ['1,2,3,4,5,6,7,8,9', [...'12345678']],
  [`${'x'.repeat(49)}😀`, ['x'.repeat(49)]],
])('the expertise "%s" is saved as %j', (typed, list) => {
  expect(expertiseList(typed)).toEqual(list);
});
