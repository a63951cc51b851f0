/*
 * Checks the hotline's rules one by one: who may come in and by which proof, how wrong PINs add
 * up, what a session still allows, and what a settings command changes. Times are small plain
 * numbers passed in as arguments, so no clock is faked and each limit can be tested on its exact
 * boundary.
 */
import { otherVizezHotlineEligible, ownerHotlineCandidate } from './ownerHotlineCall';
import {
  recordOtherVizezPinFailure,
  recordOwnerHotlinePinFailure,
} from './ownerHotlinePinFailures';
import {
  ownerHotlineChallengeYields,
  ownerHotlineDialAllowance,
  requireOwnerHotlineAuthority,
} from './ownerHotlineSession';
import { ownerHotlineSettingsChange } from './ownerHotlineSettings';

const cell = { id: 'request-1', number: '+14155550123', verifiedAt: 5 };
/**
 * Passes every check by caller ID, so each case below changes only what it is about.
 */
const call = {
  ownerAccountId: 'maya',
  caller: cell.number,
  redirected: false,
  returnedOwnerLeg: false,
  cell,
  pin: { verificationId: cell.id, number: cell.number },
  callerId: { attestation: 'A' },
  alwaysAskForPin: false,
  pinEntryDisabled: false,
};
/**
 * Same number but an earlier verification, so the PIN no longer counts for this cell.
 */
const stalePin = { verificationId: 'request-0', number: cell.number };

// Attestation A lets a call in without the PIN unless the owner always asks for it or `validated`
// is false. Without that proof the PIN is needed, and `pinEntryDisabled` then closes this way too.
test.each([
  ['caller-id', {}],
  ['pin', { alwaysAskForPin: true }],
  [undefined, { alwaysAskForPin: true, pin: stalePin }],
  ['pin', { callerId: { attestation: 'B' } }],
  ['pin', { callerId: { attestation: 'A', validated: false } }],
  ['pin', { callerId: undefined }],
  [undefined, { callerId: undefined, pinEntryDisabled: true }],
  [undefined, { caller: '+14155550199' }],
  [undefined, { cell: { ...cell, revokedAt: 9 } }],
  [undefined, { cell: null }],
  [undefined, { redirected: true }],
  [undefined, { returnedOwnerLeg: true }],
  [undefined, { ownerAccountId: 'workspace:family' }],
])('a call is let in by %s for %j', (authentication, changes) => {
  expect(ownerHotlineCandidate({ ...call, ...changes })?.authentication).toBe(authentication);
});

test.each([
  [true, {}],
  [false, { disabled: true }],
  [false, { caller: cell.number }],
  [false, { pin: stalePin }],
  [false, { cell: { ...cell, revokedAt: 9 } }],
  [false, { ownerAccountId: 'workspace:family' }],
])('another phone may try the PIN: %s for %j', (eligible, changes) => {
  // The changes are spread last, so a case can put the owner's own number back as the caller,
  // which this entry refuses.
  const other = { ...call, caller: '+14155550199', disabled: false, ...changes };
  expect(otherVizezHotlineEligible(other)).toBe(eligible);
});

test('three wrong PINs lock the cell out for a quarter of an hour', () => {
  // No earlier state counts as zero failures, so these two calls lead to a count of two.
  const second = recordOwnerHotlinePinFailure(recordOwnerHotlinePinFailure(undefined, 0), 0);
  const locked = recordOwnerHotlinePinFailure(second, 0);
  expect(locked).toEqual({ failedAttempts: 3, lockedUntil: 900_000 });
  // A wrong PIN during the lockout returns the very same state, so it doesn't lengthen the wait.
  expect(recordOwnerHotlinePinFailure(locked, 899_999)).toBe(locked);
  // The lock is over at exactly 900,000 ms, and the count starts again at one.
  expect(recordOwnerHotlinePinFailure(locked, 900_000)).toEqual({ failedAttempts: 1 });
});

test('ten wrong PINs within a day shut other phones out for good', () => {
  const day = 86_400_000;
  const nine = { failedAt: Array(9).fill(0), disabled: false, attemptSequence: 4 };
  // Exactly a day later the nine failures at time 0 have left the window, so only the new one
  // remains.
  expect(recordOtherVizezPinFailure(nine, day)).toEqual({ ...nine, failedAt: [day] });
  // One millisecond earlier all nine still count, and the new one makes ten.
  const shut = recordOtherVizezPinFailure(nine, day - 1);
  expect(shut).toMatchObject({ disabled: true, attemptSequence: 4 });
  // The old failures have expired by now, but the shutout doesn't lapse with them.
  expect(recordOtherVizezPinFailure(shut, 9 * day).disabled).toBe(true);
});

test('a session acts for the owner only once proven, and until it ends', () => {
  const session = { status: 'authenticated', ingressConfirmed: true, expiresAt: 100 };
  expect(requireOwnerHotlineAuthority(session, 99)).toBe(session);
  // Gives undefined when nothing is thrown, which fails the expectations below.
  const reason = (changes: object, now = 99) => {
    try {
      requireOwnerHotlineAuthority({ ...session, ...changes }, now);
    } catch (error) {
      return error;
    }
  };
  // A session has already ended at the very moment of `expiresAt`.
  expect(reason({}, 100)).toMatchObject({ reason: 'expired' });
  expect(reason({ status: 'challenge' })).toMatchObject({ reason: 'unverified' });
  expect(reason({ ingressConfirmed: false })).toMatchObject({ reason: 'unverified' });
});

// The smaller of two remainders wins: 3600 - 3000 - 500 leaves 100 s of the day, and 59,999 ms
// rounds down to 59 s. When either comes to zero, as 999 ms does, the call is refused.
test.each([
  [3000, 500, 1_800_000, 100],
  [0, 0, 59_999, 59],
  [3600, 0, 1_800_000, undefined],
  [0, 0, 999, undefined],
])(
  'with %i s spent, %i s held back and %i ms left: %s s',
  (spentSeconds, reservedSeconds, sessionExpiresAt, seconds) => {
    // Wrapped in a function so that `toThrow` can catch the error.
    const allowance = () =>
      ownerHotlineDialAllowance({ spentSeconds, reservedSeconds, sessionExpiresAt, now: 0 });
    if (seconds === undefined)
      expect(allowance).toThrow(expect.objectContaining({ reason: 'expired' }));
    else expect(allowance()).toBe(seconds);
  },
);

test('a challenge yields until its PIN was tried or its time is up', () => {
  const challenge = {
    entry: 'other-phone',
    status: 'challenge',
    expiresAt: 100,
    challengeExpiresAt: 60,
  };
  expect(ownerHotlineChallengeYields(challenge, 59)).toBe(true);
  expect(ownerHotlineChallengeYields(challenge, 60)).toBe(false);
  // One attempt ends the yielding even while time is left.
  expect(ownerHotlineChallengeYields({ ...challenge, pinAttempted: true }, 59)).toBe(false);
});

test('a settings command changes what it names', () => {
  const current = { alwaysAskForPin: false, timeZone: 'Europe/Paris' };
  const command = { expectedRevision: 3, alwaysAskForPin: true };
  // The time zone isn't named in the command, so the current one stays. The PIN remains a string
  // and keeps its leading zero.
  expect(ownerHotlineSettingsChange({ ...command, pin: '012345' }, false, current)).toEqual({
    expectedRevision: 3,
    settings: { alwaysAskForPin: true, timeZone: 'Europe/Paris' },
    pin: '012345',
    removePin: false,
    reenableOtherPhones: false,
  });
  const change = { ...command, timeZone: 'Asia/Tokyo', reenableOtherPhones: true };
  expect(ownerHotlineSettingsChange(change, true, current)).toMatchObject({
    settings: { timeZone: 'Asia/Tokyo' },
    removePin: true,
    reenableOtherPhones: true,
  });
});

/**
 * Every command that doesn't fit the schema gets this one message, whichever field is at fault.
 */
const invalid =
  'Provide the current revision, PIN preference, valid time zone and six digits for a new PIN.';

// The PIN takes only the digits 0 to 9, not those of other scripts, and a greeting name may not
// hold a control character such as a line break.
test.each([
  [{ pin: '12345' }, false, invalid],
  [{ pin: '١٢٣٤٥٦' }, false, invalid],
  [{ timeZone: 'Mars/Olympus' }, false, invalid],
  [{ greetingName: 'Maya\n' }, false, invalid],
  [{ expectedRevision: -1 }, false, invalid],
  [{ pin: '123456' }, true, 'A PIN removal cannot also set a new PIN.'],
])('refuses %j (removal: %s)', (changes, removePin, message) => {
  // Starts from a valid command, so each refusal comes from the change alone.
  const command = { expectedRevision: 3, alwaysAskForPin: true, ...changes };
  expect(() => ownerHotlineSettingsChange(command, removePin)).toThrow(
    expect.objectContaining({ reason: 'invalid', message }),
  );
});
