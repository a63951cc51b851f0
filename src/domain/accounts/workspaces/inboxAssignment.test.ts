/*
 * Checks to whom a shared inbox attributes a conversation, with Mia as the viewer. A claim on the
 * conversation wins over the allocation of its line, and attention matters only when neither names
 * a person. The allocations come from the family fixture: 'home' is shared, 'mobile' is Max's now,
 * and 'office' has none.
 */
import { family } from './family.fixture';
import { assignmentInView, createAssignmentPolicy, type InboxAssignment } from './inboxAssignment';

const members = [
  { id: 'mia-here', name: 'Mia', isYou: true },
  { id: 'max-here', name: 'Max', isYou: false },
];
const claim = (lineId: string, peer: string, membershipId: string, isYou = false) => ({
  lineId,
  peer,
  membershipId,
  isYou,
});
/**
 * The first number is written with spaces and brackets on purpose: it must match '+12025550101' in
 * the table. 'BANK' stands for senders that have no number.
 */
const claims = [
  claim('home', '+1 (202) 555-0101', 'max-here'),
  claim('mobile', '+12025550102', 'mia-here', true),
  claim('home', 'BANK', 'max-here'),
];
const unread = {
  unread: true,
  missedCall: false,
  callerLeftMessage: false,
  pendingFollowUp: false,
};

const policy = createAssignmentPolicy({ members, claims, allocations: family.allocations });
const assign = (lineId: string, peer: string, flags = unread) =>
  policy.assign({ lineId, peer, attention: () => flags });

// '2025550101' lacks the country code, so it does not meet the claim on '+12025550101' and falls
// back to the shared line. On 'mobile', Mia's claim beats Max's allocation, while an unclaimed
// peer there goes to Max.
test.each([
  [
    'home',
    '+12025550101',
    { kind: 'member', source: 'claim', membershipId: 'max-here', name: 'Max' },
  ],
  ['home', '2025550101', { kind: 'unassigned' }],
  [
    'mobile',
    '+12025550102',
    { kind: 'you', source: 'claim', membershipId: 'mia-here', name: 'Mia' },
  ],
  [
    'mobile',
    '+12025550199',
    { kind: 'member', source: 'line', membershipId: 'max-here', name: 'Max' },
  ],
  ['home', '+12025550199', { kind: 'unassigned' }],
  ['home', 'BANK', { kind: 'member', source: 'claim', membershipId: 'max-here', name: 'Max' }],
  ['home', 'POST', { kind: 'unassigned' }],
  ['office', '+12025550199', { kind: 'none' }],
])('the conversation on %s with %s is %j', (lineId, peer, expected) => {
  expect(assign(lineId, peer)).toEqual(expected);
});

test('attention is asked for only where nobody took a conversation on a shared line', () => {
  const attention = jest.fn(() => ({ ...unread, unread: false }));
  policy.assign({ lineId: 'mobile', peer: '+12025550102', attention });
  policy.assign({ lineId: 'mobile', peer: '+12025550199', attention });
  // The first row is settled by a claim and the second by the line, so neither may pay for reading
  // messages.
  expect(attention).not.toHaveBeenCalled();
  expect(policy.assign({ lineId: 'home', peer: '+12025550199', attention })).toEqual({
    kind: 'none',
  });
});

test('before the members are known, a claim tells itself whose it is', () => {
  const early = createAssignmentPolicy({ claims, allocations: family.allocations });
  const row = { lineId: 'mobile', attention: () => unread };
  expect(early.assign({ ...row, peer: '+12025550102' })).toEqual({
    kind: 'you',
    source: 'claim',
    membershipId: 'mia-here',
  });
  // Without members there is no viewer id to compare, so a line given to somebody counts as
  // another member's.
  expect(early.assign({ ...row, peer: '+12025550199' })).toMatchObject({ kind: 'member' });
});

test('the filters show all, the own, or the unassigned', () => {
  const shown = (filter: 'All' | 'Mine' | 'Unassigned') =>
    (['you', 'member', 'unassigned', 'none'] as const).filter((kind) =>
      assignmentInView({ kind } as InboxAssignment, filter),
    );
  expect(shown('All')).toHaveLength(4);
  expect(shown('Mine')).toEqual(['you']);
  expect(shown('Unassigned')).toEqual(['unassigned']);
});
