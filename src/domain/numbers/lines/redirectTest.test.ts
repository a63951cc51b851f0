/*
 * Follows a forwarding test through its stages: planning the call, recognising it when it comes
 * back, judging what its timing shows, and writing the result into the entry of the tested number.
 * The cases share one line, one forwarding cell and a fixed `now`, and `plan()` builds the plan
 * that the later stages read. Most rows sit on either side of a time limit, so a changed constant
 * shows up as a failing row.
 */
import type { RedirectedNumber } from './redirectedNumber';
import {
  classifyRedirectTestInvite,
  redirectTestAnswerer,
  type RedirectTestInvite,
  redirectTestProof,
} from './redirectTestCall';
import {
  redirectOffCheck,
  settleRedirectOffCheck,
  settleRedirectTestSource,
} from './redirectTestOutcome';
import { planRedirectTest } from './redirectTestPlan';

const line = { id: 'line-1', number: '+14155550100', voice: true, inbound: true };
const cell = '+14155550123';
const requestId = '3F2504E0-4F89-11D3-9A0C-0305E82C3301';
const source: RedirectedNumber = {
  lineId: line.id,
  number: cell,
  label: 'Cell',
  addedAt: 1,
  learned: false,
  forwardTypes: ['busy'],
};
const now = 1_000_000;

/**
 * The second line's number and the premium-rate one are also listed as sources. Otherwise both
 * would be refused with 404 before reaching the check meant for them.
 */
function plan(request: object = {}, busy = false) {
  return planRedirectTest({
    request: { lineId: line.id, number: cell, requestId, ...request },
    lines: [line, { ...line, id: 'line-2', number: '+14155550101' }],
    sources: [source, { ...source, number: '+14155550101' }, { ...source, number: '+19005550123' }],
    ownerAccountId: 'maya',
    busy,
    now,
  });
}

// The deadline is counted from the dialing, not from the start: an unreachable test waits 15
// seconds and then has its full 45, ending at `now + 60_000`.
test.each([
  [undefined, now, now + 45_000],
  ['busy', now, now + 45_000],
  ['unreachable', now + 15_000, now + 60_000],
])('a test of %s dials and ends in time', (condition, dialAt, deadlineAt) => {
  expect(plan({ condition })).toEqual({
    id: requestId,
    ownerAccountId: 'maya',
    lineId: line.id,
    lineNumber: line.number,
    sourceNumber: cell,
    startedAt: now,
    dialAt,
    deadlineAt,
    condition,
  });
});

// Every row runs with `busy` set, so the specific refusals also show that being busy is checked
// last. Only the valid request in the last row gets as far as the 409.
test.each([
  [{ number: undefined }, 400, 'Choose a forwarding number to test.'],
  [{ requestId: 'request-1' }, 400, 'Start a new forwarding test.'],
  [{ number: '+14155550199' }, 404, 'This forwarding number is no longer available.'],
  [
    { number: '+19005550123' },
    403,
    'Calls to premium-rate or shared-cost numbers are not supported.',
  ],
  [{ number: '+14155550101' }, 400, 'A Zandle line can’t forward to itself.'],
  [{}, 409, 'Wait for the current call or forwarding test to finish.'],
])('refuses to test %j while busy', (request, status, message) => {
  expect(() => plan(request, true)).toThrow(expect.objectContaining({ status, message }));
});

const binding = {
  ownerAccountId: 'maya',
  lineId: line.id,
  bindingId: 'binding',
  routeRef: 'route',
};

// Each row changes one thing in an invite that fits the plan. A hop over the line's own number
// counts as a loop even when the tested cell is among the hops too. Without a test id, a call is
// accepted up to 60 seconds after the deadline; with the matching id, that upper limit doesn't
// apply.
test.each<[string, Partial<RedirectTestInvite>]>([
  ['candidate', {}],
  ['redirect', { hops: [cell] }],
  ['loop', { hops: [cell, line.number] }],
  ['loop', { loopDetected: true }],
  ['none', { hops: ['+14155550199'] }],
  ['none', { caller: cell }],
  ['none', { routeRef: 'another route' }],
  ['none', { ownerBridgeAttemptId: 'attempt' }],
  ['none', { testId: 'another test' }],
  ['none', { receivedAt: now - 1 }],
  ['candidate', { receivedAt: now + 45_000 + 60_000 }],
  ['none', { receivedAt: now + 45_000 + 60_001 }],
  ['candidate', { receivedAt: now + 45_000 + 60_001, testId: requestId }],
])('takes for %s a call with %j', (kind, changes) => {
  const invite = {
    ...binding,
    caller: line.number,
    called: line.number,
    receivedAt: now + 20_000,
    loopDetected: false,
    hops: [],
    ...changes,
  };
  expect(classifyRedirectTestInvite(plan(), binding, invite)).toBe(kind);
});

// With 20 seconds of ringing, the full ring counts from 20,000 - 3,000 = 17,000 ms. Only a
// no-answer test picked up from 4,000 ms until just before that is put down to a person.
test.each([
  ['no-answer', 3999, 'voicemail'],
  ['no-answer', 4000, 'picked-up'],
  ['no-answer', 16_999, 'picked-up'],
  ['no-answer', 17_000, 'voicemail'],
  ['busy', 10_000, 'voicemail'],
] as const)('%s, answered after %i ms: %s', (condition, answeredAt, answerer) => {
  expect(redirectTestAnswerer({ condition, answeredAt, dialedAt: 0, ringSeconds: 20 })).toBe(
    answerer,
  );
});

// Forwarding types named by the call outweigh its timing: a busy test that returns after 1,000 ms
// marked `no-answer` is not proven. Without them, a return before 17,000 ms counts as the tested
// condition, and a later one as `no-answer`.
test.each([
  ['no-answer', [], 30_000, true, []],
  ['busy', [], 16_999, true, ['busy']],
  ['busy', [], 17_000, false, ['no-answer']],
  ['busy', ['no-answer'], 1000, false, ['no-answer']],
  ['unreachable', ['unavailable'], 30_000, true, ['unavailable']],
] as const)('%s with %j after %i ms: %s', (condition, headerTypes, forwardedAt, proven, types) => {
  expect(
    redirectTestProof({ condition, headerTypes, forwardedAt, dialedAt: 0, ringSeconds: 20 }),
  ).toEqual({ proven, forwardTypes: types });
});

test('writes a result into the tested number only', () => {
  const { deadlineAt } = plan();
  const other = { ...source, lineId: 'line-2' };
  const settle = (...result: [Parameters<typeof settleRedirectTestSource>[2], number]) =>
    settleRedirectTestSource([other, source], plan(), ...result, ['busy', 'no-answer']);
  expect(settle('working', now + 9)).toEqual([
    other,
    { ...source, lastVerifiedAt: now + 9, forwardTypes: ['busy', 'no-answer'] },
  ]);
  // Settled 5 ms after the deadline, the failure is still dated to the deadline itself.
  expect(settle('not-reaching', deadlineAt + 5)).toEqual([
    other,
    { ...source, lastFailedAt: deadlineAt },
  ]);
  expect(() => settle('not-reaching', deadlineAt - 1)).toThrow(
    expect.objectContaining({ status: 409, message: 'The forwarding test is still ringing.' }),
  );
  expect(() => settle('working', deadlineAt + 1)).toThrow(
    expect.objectContaining({
      message: "The forwarded call arrived after this test's time limit.",
    }),
  );
  // This entry was added 1 ms after the test started, so it isn't the one tested. `toBe` checks
  // that the very same array comes back.
  const replaced = [{ ...source, addedAt: now + 1 }];
  expect(settleRedirectTestSource(replaced, plan(), 'working', now + 9)).toBe(replaced);
});

// The last four rows leave the entry as it was: only a clear on or off is written down.
test.each([
  ['working', undefined, 'on', { lastVerifiedAt: now + 9 }],
  ['not-reaching', undefined, 'off', { turnedOffAt: now + 9 }],
  ['answered', 'voicemail', 'off', { turnedOffAt: now + 9 }],
  ['answered', 'picked-up', 'picked-up', {}],
  ['answered', undefined, 'unknown', {}],
  ['stopping', undefined, 'running', {}],
  ['failed', 'transport', 'unknown', {}],
] as const)('an off-check that ended %s (%s) reads %s', (status, reason, reading, change) => {
  expect(redirectOffCheck({ status, reason })).toBe(reading);
  expect(settleRedirectOffCheck([source], plan(), { status, reason }, now + 9)).toEqual([
    { ...source, ...change },
  ]);
});
