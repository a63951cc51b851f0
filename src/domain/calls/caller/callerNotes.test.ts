/*
 * These tests cover what the owner is told about a caller, namely the trust note, the call counts
 * and their wording, and whether the assistant would help that caller during an absence. The note
 * and the counts are checked on plain facts, while the last test runs real contact groups and
 * availability through the trust decision.
 */
import {
  type ContactGroups,
  defaultContactGroups,
  setGroupMembership,
} from '../../contacts/contactGroups';
import { exampleCall } from '../callRecord.fixture';
import { defaultOwnerAvailability } from '../ownerAvailability';
import {
  callerHandledWhenAway,
  callerHistory,
  callerTrustNote,
  ringsTodayWording,
} from './callerNotes';

const incoming = { direction: 'incoming', caller: 'unknown' } as const;
const caution = {
  tone: 'caution',
  title: "Caller ID failed the carrier's check",
  detail: 'The number may not be who it says.',
};
const notice = (title: string, detail?: string) => ({
  tone: 'notice',
  title,
  ...(detail && { detail }),
});

// The order of the checks shows here: a failed carrier check warns even about a contact, and only
// then do contacts drop out. History takes the title and verification the detail, but with no
// history "Carrier verified" moves up to the title. With attestation "B" and no history there is
// nothing to tell, so the note is null.
test.each([
  [{ ...incoming, direction: 'outgoing' as const, attestation: 'invalid' }, null],
  [{ ...incoming, caller: 'contact', attestation: 'invalid' }, caution],
  [{ ...incoming, attestation: 'A', validated: false }, caution],
  [{ ...incoming, caller: 'contact', attestation: 'A', earlierCalls: 3 }, null],
  [
    { ...incoming, attestation: 'A', earlierCalls: 0 },
    notice('First call from this number', 'Carrier verified'),
  ],
  [{ ...incoming, earlierCalls: 1 }, notice('Called once before')],
  [{ ...incoming, earlierCalls: 2 }, notice('Called twice before')],
  [{ ...incoming, attestation: 'B', earlierCalls: 3 }, notice('Called 3 times before')],
  [{ ...incoming, attestation: 'A' }, notice('Carrier verified')],
  [{ ...incoming, attestation: 'B' }, null],
])('%j', (facts, note) => {
  expect(callerTrustNote(facts)).toEqual(note);
});

// Each record after the first two breaks one condition: the current id, a status that has not
// ended, the direction, the number. That leaves two earlier calls. Of these only "today" is at or
// after the day start of 100, and the current call is added to it, so ringsToday is 1 + 1 = 2.
test('only ended calls from the number count, and the current one once', () => {
  const number = '+12025550123';
  const calls = [
    exampleCall({ id: 'yesterday', createdAt: 99 }),
    exampleCall({ id: 'today', createdAt: 100, status: 'no-answer' }),
    exampleCall({ id: 'current', createdAt: 200 }),
    exampleCall({ id: 'live', createdAt: 200, status: 'ringing' }),
    exampleCall({ id: 'out', createdAt: 200, direction: 'outgoing' }),
    exampleCall({ id: 'other', createdAt: 200, destination: '+12025550187' }),
  ];
  expect(callerHistory(calls, { number, callIds: ['current'], dayStart: 100 })).toEqual({
    earlierCalls: 2,
    ringsToday: 2,
  });
  expect([1, 2, 5].map(ringsTodayWording)).toEqual([
    undefined,
    'rang you twice today',
    'rang you 5 times today',
  ]);
});

test('the assistant handles members of a group it may help, while the owner is away', () => {
  const number = '+12025550123';
  const groups: ContactGroups = setGroupMembership(defaultContactGroups, 'family', [number], true);
  const availability = { ...defaultOwnerAvailability, state: 'away' as const, until: 10 };
  const call = { groups, number, availability, now: 0 };
  expect(callerHandledWhenAway(call)).toBe(true);
  // The absence ends at the very moment of "until", so at 10 the owner counts as back.
  expect(callerHandledWhenAway({ ...call, now: 10 })).toBe(false);
  expect(callerHandledWhenAway({ ...call, attestation: 'invalid' })).toBe(false);
  // An undefined availability falls back to the default one, under which nobody is helped.
  expect(callerHandledWhenAway({ ...call, availability: undefined })).toBe(false);
  expect(callerHandledWhenAway({ ...call, groups: undefined })).toBe(false);
});
