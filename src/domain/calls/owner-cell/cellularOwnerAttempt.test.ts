/*
 * Runs the owner's cell attempt from its preparation through whole sequences of events. One valid
 * set of facts is the base: each refusal changes a few of them, and each sequence starts from the
 * attempt they give. Commands are gathered over the whole sequence, so one given twice would show.
 */
import {
  advanceCellularOwnerAttempt,
  type CellularOwnerAttemptEvent as Event,
} from './advanceCellularOwnerAttempt';
import {
  cellularOwnerRingSeconds,
  isReturnedCellularOwnerLeg,
  prepareCellularOwnerAttempt,
} from './cellularOwnerAttempt';

const proof = { id: 'proof-001', number: '+12025550191', verifiedAt: 0 };
const facts = {
  id: 'a',
  callId: 'c',
  ownerAccountId: 'ana',
  lineId: 'l',
  fromNumber: '+12025550100',
  settings: { destination: proof, lineIds: ['l'] },
  settingsRevision: 1,
  proof,
  generation: 1,
  mediaBindingId: 'm',
  roomName: 'r',
  roomSid: 's',
  maxDurationSeconds: 60,
  authorized: true,
  ownerShouldJoin: true,
  now: 0,
};
/**
 * Prepared at 0 with the full 15 seconds of ringing, so ringing ends at 15,000 and the attempt at
 * 30,000. The event times below are chosen around these.
 */
const dialing = prepareCellularOwnerAttempt(facts);

test('the cell stops ringing before its carrier forwards the call', () => {
  // The result is the last whole second before forwarding, capped at 15: 20 gives 19 and is
  // capped, 10 gives 9, and 5.5 is rounded up to 6 and gives 5.
  expect([undefined, 20, 10, 5.5].map(cellularOwnerRingSeconds)).toEqual([15, 15, 9, 5]);
});

// The first two rows break two rules each and fix which is reported: an earlier attempt comes
// before authority, and authority before policy. A revocation at 0 still counts, since only
// undefined means not revoked. A timer of exactly 5 seconds is already too short.
test.each([
  [{ priorAttempt: dialing, authorized: false }, 'already-attempted'],
  [{ fromNumber: proof.number, ownerShouldJoin: false }, 'authority'],
  [{ proof: { ...proof, revokedAt: 0 } }, 'authority'],
  [{ proof: { ...proof, id: 'proof-002' } }, 'authority'],
  [{ lineId: 'other' }, 'authority'],
  [{ ownerShouldJoin: false }, 'policy'],
  [{ noAnswerSeconds: 5 }, 'redirect-timer'],
  [{ noAnswerSeconds: Infinity }, 'redirect-timer'],
])('preparation %# is refused', (changes, reason) => {
  expect(() => prepareCellularOwnerAttempt({ ...facts, ...changes })).toThrow(
    expect.objectContaining({ reason }),
  );
});

const event = (
  type: Exclude<Event['type'], 'amd' | 'joined' | 'private-participant'>,
  at = 1,
): Event => ({ type, at });
const amd = (result: string): Event => ({ type: 'amd', result, at: 1 });
/**
 * Brings a dialing attempt to "admitting", with commands for the transfer and the move.
 */
const waiting: Event[] = [
  event('answered'),
  amd('human_business'),
  { type: 'private-participant', identity: 'p', sid: '1', at: 1 },
];
const joined = { type: 'joined', identity: 'p', sid: '2', sourceSid: '1', at: 1 } as const;
const unreachable = 'ending owner-not-reachable';

// A connected attempt outlives its deadlines, as the sweep at 99,000 shows. Deadlines include
// their own moment: a join at 30,000 or an answer at 15,000 is too late, and an answer at 1,000
// leaves analysis until 5,000. In the last row "call-ended" replaces "superseded", the final
// hangup keeps it, and only one hangup is ordered.
test.each<[Event[], string, string]>([
  [[...waiting, joined, event('sweep', 99_000)], 'connected', 'transfer move welcome-and-stop'],
  [[...waiting, { ...joined, sourceSid: 'other' }], 'admitting', 'transfer move'],
  [[...waiting, { ...joined, at: 30_000 }], unreachable, 'transfer move hangup'],
  [[event('sweep', 14_999)], 'dialing', ''],
  [[event('answered', 15_000)], unreachable, 'hangup'],
  [[event('answered', 1000), event('sweep', 5000)], unreachable, 'hangup'],
  [[amd('human_residence'), amd('human_residence')], 'transferring', 'transfer'],
  [[amd('machine')], unreachable, 'hangup'],
  [[event('returned')], 'ending returned-leg', 'hangup'],
  [[event('app-won'), event('call-ended'), event('hangup')], 'ended call-ended', 'hangup'],
])('events %# lead to their phase', (events, state, commands) => {
  let attempt = dialing;
  const given = events.flatMap((next) => {
    const step = advanceCellularOwnerAttempt(attempt, next, true);
    attempt = step.attempt;
    return step.commands;
  });
  // An attempt without a failure leaves a trailing space, which the trim removes.
  expect(`${attempt.phase} ${attempt.failure ?? ''}`.trim()).toBe(state);
  expect(given.join(' ')).toBe(commands);
});

test('an attempt that is no longer the call’s hangs up', () => {
  expect(advanceCellularOwnerAttempt(dialing, event('sweep'), false)).toMatchObject({
    attempt: { failure: 'superseded' },
    commands: ['hangup'],
  });
});

test('a leg that the cell forwarded back is known without its mark', () => {
  // With no attempt id, both the caller's number and the redirecting cell must match, so another
  // caller's number is enough to tell the calls apart.
  const leg = { fromNumber: facts.fromNumber, redirectedNumbers: [proof.number] };
  expect(isReturnedCellularOwnerLeg(dialing, leg)).toBe(true);
  expect(isReturnedCellularOwnerLeg(dialing, { ...leg, fromNumber: '+12025550101' })).toBe(false);
});
