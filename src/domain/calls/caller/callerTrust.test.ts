/*
 * Four numbers and three groups drive the trust decision through its outcomes: helped, listed,
 * blocked and unknown. The shared input has the owner away until 1000 and the clock at 0, so a
 * case changes only the facts it is about. The two full decisions are compared strictly and the
 * table checks three fields, while the parser for carrier attestations is tested on its own.
 */
import type { ContactGroups, GroupRule } from '../../contacts/contactGroups';
import { defaultOwnerAvailability, type OwnerAvailability } from '../ownerAvailability';
import {
  type CallerTrustInput,
  decideCallerTrust,
  parseStirShakenAttestation,
} from './callerTrust';

const helped = '+12025550101';
const listed = '+12025550102';
const blocked = '+12025550103';
const stranger = '+12025550104';

const rule: GroupRule = {
  incoming: 'ring',
  whenAway: 'handle',
  disclosure: ['gate'],
  ringThroughDnd: true,
};
/**
 * The first number sits in both "family" and "work", whose rules disagree about whenAway, so the
 * order of the groups matters. "spam" keeps whenAway "handle" to show that blocking outweighs it.
 */
const groups: ContactGroups = {
  groups: [
    { id: 'family', name: 'Family', rule, numbers: [helped] },
    { id: 'work', name: 'Work', rule: { ...rule, whenAway: 'intake' }, numbers: [helped, listed] },
    { id: 'spam', name: 'Spam', rule: { ...rule, incoming: 'blocked' }, numbers: [blocked] },
  ],
};
const away: OwnerAvailability = { ...defaultOwnerAvailability, state: 'away', until: 1000 };
const input: CallerTrustInput = { knownContact: false, groups, availability: away, now: 0 };

// "family" comes first, so its "handle" beats the "intake" of "work", though groupIds still lists
// both.
test('the first group with the number decides, all of them are named', () => {
  expect(decideCallerTrust({ ...input, callerNumber: helped, attestation: 'A' })).toStrictEqual({
    appliedRule: { version: 1, caller: 'known', group: { id: 'family', name: 'Family', rule } },
    trust: 'trusted',
    groupIds: ['family', 'work'],
    incoming: 'ring',
    ringThroughDnd: true,
    disclosure: ['gate'],
    handling: 'handle',
    ownerState: 'away',
    identityConfidence: 'number_attested',
    attestation: 'A',
  });
});

// The saved rule keeps ringThroughDnd true, but the decision grants it only together with incoming
// "ring".
test('a screened group rings through nothing, even if it was saved so', () => {
  const screened = { ...groups.groups[0]!, rule: { ...rule, incoming: 'screen' as const } };
  const decision = decideCallerTrust({
    ...input,
    groups: { groups: [screened] },
    callerNumber: helped,
  });
  expect(decision).toMatchObject({ incoming: 'screen', ringThroughDnd: false });
});

test('a stranger is promised nothing', () => {
  // The strict comparison also demands that "incoming" and the applied group are left out
  // entirely, not present as undefined.
  expect(decideCallerTrust({ ...input, callerNumber: stranger })).toStrictEqual({
    appliedRule: { version: 1, caller: 'unknown' },
    trust: 'unknown',
    groupIds: [],
    ringThroughDnd: false,
    disclosure: [],
    handling: 'intake',
    ownerState: 'away',
    identityConfidence: 'none',
    attestation: 'absent',
  });
});

/**
 * Trust and handling can part ways: a disputed number or a returned owner leaves the caller
 * "trusted" but drops handling to "intake". At now 1000 the absence has just ended. A contact
 * without a number stays unknown, because being known needs a number to go by.
 */
const decisions: [string, Partial<CallerTrustInput>, string, string, string][] = [
  ['a contact without a number', { knownContact: true }, 'unknown', 'intake', 'none'],
  ['a contact', { knownContact: true, callerNumber: stranger }, 'known_number', 'intake', 'number'],
  ['a group that leaves messages', { callerNumber: listed }, 'known_number', 'intake', 'number'],
  ['a blocked group', { callerNumber: blocked }, 'blocked', 'intake', 'number'],
  [
    'a weaker attestation',
    { callerNumber: helped, attestation: 'B' },
    'trusted',
    'handle',
    'number',
  ],
  [
    'a number that failed the check',
    { callerNumber: helped, attestation: 'B', validated: false },
    'trusted',
    'intake',
    'number_disputed',
  ],
  [
    'an invalid attestation',
    { callerNumber: helped, attestation: 'invalid' },
    'trusted',
    'intake',
    'number_disputed',
  ],
  ['an owner who is back', { callerNumber: helped, now: 1000 }, 'trusted', 'intake', 'number'],
];

test.each(decisions)('%s', (_, fields, trust, handling, identityConfidence) => {
  expect(decideCallerTrust({ ...input, ...fields })).toMatchObject({
    trust,
    handling,
    identityConfidence,
  });
});

// Text other than the three letters becomes "invalid", which disputes the number, while empty text
// or a non-string gives undefined and so counts as no attestation.
test.each([
  [' b ', 'B'],
  ['D', 'invalid'],
  ['AB', 'invalid'],
  ['', undefined],
  [1, undefined],
])('reads the attestation %j', (value, attestation) => {
  expect(parseStirShakenAttestation(value)).toBe(attestation);
});
