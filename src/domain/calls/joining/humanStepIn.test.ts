/*
 * Follows a step-in through its life: begun for a set of devices, moved on by their reports, then
 * expired or ended. The requests start at 1,000 and allow the default 30,000 ms, so 31,000 is the
 * deadline throughout. Many checks use toBe instead of toEqual, because getting the very same
 * object back is what shows that nothing changed. The table at the end separately covers when a
 * takeover may be offered.
 */
import type { LiveCallRecord } from '../callRecord';
import { exampleCall } from '../callRecord.fixture';
import {
  beginHumanStepIn,
  endHumanStepIn,
  expireHumanStepIn,
  type HumanStepIn,
  humanStepInDeadline,
  ownerTakeoverAvailable,
  type StepInInvitationStatus,
  updateStepInInvitation,
} from './humanStepIn';

/**
 * As it stands this request passes every check, so a test needs to change only the fields whose
 * rule it is about. The repeated d1 is there for the test of duplicates.
 */
const request = {
  callId: 'call-1',
  requestId: 'step',
  now: 1_000,
  deviceIds: ['d1', 'd2', 'd1'],
  existing: undefined,
  ownerActive: false,
  callActive: true,
  assistantActive: true,
  contextualInvitation: undefined,
};

/** A step-in whose devices have reported these statuses. */
function ringing(...statuses: StepInInvitationStatus[]): HumanStepIn {
  const deviceIds = statuses.map((_, index) => `d${index + 1}`);
  // The statuses are written straight into a new step-in, without going through the permitted
  // moves. Participation is fixed at 'device_ringing' whatever the statuses say, so a test that
  // needs another value overrides it.
  const stepIn = beginHumanStepIn({ ...request, deviceIds });
  const invitations = stepIn.invitations.map((invitation, index) => ({
    ...invitation,
    status: statuses[index]!,
  }));
  return { ...stepIn, participation: 'device_ringing', invitations };
}

/**
 * The default time of 2,000 lies well before the deadline, so a report is refused as expired only
 * where a test passes a later time.
 */
const report = (
  stepIn: HumanStepIn,
  id: string,
  status: StepInInvitationStatus,
  now = 2_000,
  leg?: string,
) => updateStepInInvitation(stepIn, id, status, leg, now);

const statuses = (stepIn: HumanStepIn) => stepIn.invitations.map(({ status }) => status);

describe('beginning', () => {
  test('rings every device once', () => {
    // The second d1 is dropped before the ids are numbered, which makes d2 step_2. The expiry is
    // 1,000 + 30,000.
    expect(beginHumanStepIn({ ...request, reason: 'A card number' })).toEqual({
      callId: 'call-1',
      requestId: 'step',
      requestedAt: 1_000,
      expiresAt: 31_000,
      participation: 'owner_requested',
      reason: 'A card number',
      invitations: [
        { id: 'step_1', deviceId: 'd1', status: 'dialing' },
        { id: 'step_2', deviceId: 'd2', status: 'dialing' },
      ],
    });
  });

  test('again with the same request is the same step-in, even after the call', () => {
    const existing = ringing('ringing');
    // The request id is compared before the state of the call, so the repeat succeeds although
    // `callActive` is false.
    expect(beginHumanStepIn({ ...request, existing, callActive: false })).toBe(existing);
  });

  test('is possible again once an earlier step-in has ended', () => {
    const existing = endHumanStepIn(ringing('ringing'));
    expect(beginHumanStepIn({ ...request, requestId: 'next', existing }).requestId).toBe('next');
  });

  // Each case also breaks every rule that comes after its own.
  test.each([
    [{ contextualInvitation: {}, existing: ringing('ringing') }, 'request_conflict'],
    [{ ownerActive: true, callActive: false }, 'owner_already_active'],
    [
      { requestId: 'other', existing: { ...ringing('active'), participation: 'owner_active' } },
      'owner_already_active',
    ],
    [{ requestId: 'other', existing: ringing('ringing'), callActive: false }, 'request_conflict'],
    [{ callActive: false, assistantActive: false }, 'call_ended'],
    [{ assistantActive: false, deviceIds: [] }, 'assistant_inactive'],
    [{ deviceIds: [] }, 'no_reachable_device'],
  ] as const)('is refused (%#)', (changes, reason) => {
    // The first case also repeats the id of its existing step-in, which alone would return that
    // step-in; the refusal shows that the contextual invitation is looked at earlier.
    expect(() => beginHumanStepIn({ ...request, ...changes })).toThrow(
      expect.objectContaining({ reason }),
    );
  });
});

describe('reports of devices', () => {
  test('the first to answer wins for good and is bridged in', () => {
    // step_2 goes from 'dialing' straight to 'answered', since a device's ringing report may never
    // have come. The same update cancels step_1.
    let stepIn = report(ringing('ringing', 'dialing'), 'step_2', 'answered', 2_000, 'leg-2');
    expect(stepIn).toMatchObject({
      participation: 'owner_answered',
      winningInvitationId: 'step_2',
      invitations: [{ status: 'canceled' }, { status: 'answered', carrierLegId: 'leg-2' }],
    });
    // The winner is compared before the permitted moves, so the loser gets an error and not an
    // unchanged step-in.
    expect(() => report(stepIn, 'step_1', 'answered')).toThrow(
      'Another device already answered this call.',
    );
    stepIn = report(stepIn, 'step_2', 'bridging');
    expect(stepIn.participation).toBe('bridging_owner');
    // Bridging may take longer than ringing was allowed to.
    stepIn = report(stepIn, 'step_2', 'active', 60_000);
    expect(stepIn.participation).toBe('owner_active');
    // Neither later report passed a leg id, and an update without one keeps the id stored by the
    // answer.
    expect(stepIn.invitations[1]).toMatchObject({ carrierLegId: 'leg-2' });
  });

  test.each<[StepInInvitationStatus, StepInInvitationStatus]>([
    ['ringing', 'ringing'],
    ['ringing', 'bridging'],
    ['declined', 'ringing'],
    ['active', 'canceled'],
  ])('%s then %s changes nothing', (from, to) => {
    const stepIn = ringing(from);
    // The rows cover a repeated report, a skipped step, a report after a final status, and a
    // cancel for an active device, which only ending the step-in can bring about.
    expect(report(stepIn, 'step_1', to)).toBe(stepIn);
  });

  test('a decline leaves the others ringing; the last one gives the call back', () => {
    // The 'uncertain' device still counts as ringing, so the first decline does not yet return the
    // call to the assistant.
    const first = report(ringing('ringing', 'uncertain'), 'step_1', 'declined');
    expect(first.participation).toBe('device_ringing');
    expect(report(first, 'step_2', 'declined').participation).toBe('assistant_active');
  });

  test('are refused for a strange invitation and after the time to answer', () => {
    const stepIn = ringing('ringing');
    expect(() => report(stepIn, 'step_9', 'answered')).toThrow(
      'This device invitation does not belong to the call.',
    );
    // The deadline itself is already too late for an answer, while a cancel at the same moment is
    // still applied.
    expect(() => report(stepIn, 'step_1', 'answered', 31_000)).toThrow(
      'This device invitation has expired.',
    );
    expect(statuses(report(stepIn, 'step_1', 'canceled', 31_000))).toEqual(['canceled']);
  });
});

test('unanswered invitations expire on time, an owner on the call stays', () => {
  const stepIn = ringing('ringing', 'declined');
  expect(humanStepInDeadline(stepIn)).toBe(31_000);
  expect(expireHumanStepIn(stepIn, 30_999)).toBe(stepIn);
  const expired = expireHumanStepIn(stepIn, 31_000);
  // Expiry touches only the invitation that was still open; the declined one keeps its own ending.
  expect(statuses(expired)).toEqual(['expired', 'declined']);
  expect(expired.participation).toBe('assistant_active');
  expect(humanStepInDeadline(expired)).toBe(Infinity);

  // The fixture would leave participation at 'device_ringing', which has a deadline;
  // 'owner_active' has none, so even 99,000 changes nothing.
  const talking: HumanStepIn = { ...ringing('active'), participation: 'owner_active' };
  expect(expireHumanStepIn(talking, 99_000)).toBe(talking);
  const ended = endHumanStepIn(talking);
  expect(ended).toMatchObject({
    participation: 'assistant_active',
    invitations: [{ status: 'canceled' }],
  });
  // Ending twice is harmless: the second call finds nothing left to cancel and returns its
  // argument.
  expect(endHumanStepIn(ended)).toBe(ended);
});

/**
 * An incoming room call with an active assistant meets every condition, so each row below shows
 * the effect of its own changes.
 */
const screened: Partial<LiveCallRecord> = {
  transport: 'room',
  direction: 'incoming',
  assistantJoined: true,
  assistantStatus: 'active',
};

test.each<[Partial<LiveCallRecord>, boolean]>([
  [{}, true],
  [{ direction: 'outgoing', mode: 'delegate' }, true],
  [{ transport: undefined, provider: 'telnyx', mode: 'delegate' }, true],
  [{ transport: undefined, provider: 'telnyx' }, false],
  [{ transport: undefined, provider: 'twilio', mode: 'delegate' }, false],
  [{ direction: 'outgoing' }, false],
  [{ clientSid: 'leg' }, false],
  [{ assistantStatus: 'joining' }, false],
  [{ participation: 'owner_active' }, false],
  [{ assistance: { callId: 'c', revision: 1, phase: 'inviting', requests: [] } }, false],
  [{ assistance: { callId: 'c', revision: 1, phase: 'ended', requests: [] } }, true],
])('a screened call with %j can be taken over: %s', (changes, expected) => {
  expect(ownerTakeoverAvailable(exampleCall({ ...screened, ...changes }))).toBe(expected);
});
