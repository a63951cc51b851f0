/*
 * Follows one invitation through its life: the offer, the choice to talk or listen, the moves
 * between statuses, and the end of the call. States are built directly in the phase and status a
 * test needs, then passed to one function. The tests look at the new phase and revision, at the
 * sentence of each refusal, and at whether an unchanged state comes back as the same object.
 */
import {
  type CallAssistance,
  type CallJoinRequest,
  type CallJoinRequestStatus,
  endCallAssistance,
  hasPendingCallJoin,
  isOpenCallJoin,
  offerCallJoin,
  setCallJoinIntent,
  transitionCallJoin,
} from './callAssistance';

/**
 * Lies inside the window of the built requests, which runs from 0 to 200. Tests pass 200 instead
 * to stand exactly at its end.
 */
const now = 100;
const ada = {
  actor: 'owner',
  name: 'Ada',
  expertise: [],
  available: true,
  deviceIds: ['phone'],
  reachableDeviceIds: ['phone'],
};

/**
 * Builds a state at revision 7, so any accepted change shows as 8. A request is given as a bare
 * status or as the fields to override, and gets the ids r1, r2 and so on by position. The phase is
 * not derived from the requests, so a test can pair them freely.
 */
function assistance(
  phase: CallAssistance['phase'],
  ...requests: (Partial<CallJoinRequest> | CallJoinRequestStatus)[]
): CallAssistance {
  return {
    callId: 'call-1',
    revision: 7,
    phase,
    requests: requests.map((request, index) => ({
      id: `r${index + 1}`,
      actor: 'owner',
      name: 'Ada',
      reason: 'A question',
      createdAt: 0,
      until: 200,
      status: 'offered',
      ...(typeof request === 'string' ? { status: request } : request),
    })),
  };
}

describe('offering', () => {
  const offer = (state: CallAssistance, changes: object = {}) =>
    offerCallJoin({ state, candidate: ada, id: 'new', reason: 'Why', now, until: 200, ...changes });

  test('appends an invitation after a declined one, its reason cut to 500', () => {
    // A declined request is closed and does not stand in the way of a new offer.
    const before = assistance('assistant', 'declined');
    const state = offer(before, { reason: 'x'.repeat(600) });
    expect(state).toMatchObject({ phase: 'inviting', revision: 8 });
    // Earlier requests are carried over as they are, and the new one goes last, which keeps the
    // list oldest first.
    expect(state.requests[0]).toBe(before.requests[0]);
    expect(state.requests[1]).toEqual({
      id: 'new',
      actor: 'owner',
      name: 'Ada',
      reason: 'x'.repeat(500),
      createdAt: now,
      until: 200,
      status: 'offered',
    });
    // The state passed in must not grow, since the offer returns a new list.
    expect(before.requests).toHaveLength(1);
  });

  // Some rows break a later rule as well, which fixes the order of the checks: the phase comes
  // before the pending request, and the candidate before the window. The "uncertain" row shows
  // that such a request still blocks a new offer.
  test.each<[CallAssistance, object, string]>([
    [assistance('human', 'active'), {}, 'The call cannot invite another person.'],
    [assistance('ended'), {}, 'The call cannot invite another person.'],
    [assistance('inviting', 'uncertain'), {}, 'A person is already invited or participating.'],
    [
      assistance('assistant'),
      { candidate: { ...ada, deviceIds: [] }, now: 200 },
      'This person cannot currently join.',
    ],
    [assistance('assistant'), { now: 200 }, "This call's participation window has ended."],
  ])('is refused (%#)', (state, changes, message) => {
    expect(() => offer(state, changes)).toThrow(message);
  });
});

describe('the intent to talk', () => {
  // The defaults form a choice that is accepted: the right person, the current revision 7 and a
  // time within the window.
  const choose = (state: CallAssistance, changes: object = {}) =>
    setCallJoinIntent({
      state,
      id: 'r1',
      actor: 'owner',
      speak: true,
      revision: 7,
      now,
      ...changes,
    });

  test('is stored, unless it is already so', () => {
    const state = assistance('inviting', 'offered');
    // The choice alone does not move the call, so the phase stays "inviting" while the revision
    // rises.
    expect(choose(state)).toMatchObject({
      revision: 8,
      phase: 'inviting',
      requests: [{ joinOnConnect: true }],
    });
    // A missing joinOnConnect counts as false, so nothing changes. That is decided before the
    // revision is compared, which is why the outdated revision 1 is not refused.
    expect(choose(state, { speak: false, revision: 1 })).toBe(state);
  });

  // An invitation counts as ended in three ways here: its own status is closed, the whole call is
  // over, or the time has reached its until.
  test.each<[CallAssistance, object, string]>([
    [
      assistance('inviting', 'offered'),
      { actor: 'm1' },
      'This invitation belongs to another person.',
    ],
    [assistance('assistant', 'declined'), {}, 'This invitation has ended.'],
    [assistance('ended', 'offered'), {}, 'This invitation has ended.'],
    [assistance('inviting', 'offered'), { now: 200 }, 'This invitation has ended.'],
    [
      assistance('inviting', 'offered'),
      { revision: 6 },
      'The call context changed. Review it before joining.',
    ],
  ])('is refused (%#)', (state, changes, message) => {
    expect(() => choose(state, changes)).toThrow(message);
  });
});

describe('a transition', () => {
  const move = (state: CallAssistance, status: CallJoinRequestStatus, changes: object = {}) =>
    transitionCallJoin({ state, id: 'r1', actor: 'owner', status, now, ...changes });

  // The expected phase follows from the new status alone. Every row starts in "inviting", even
  // those whose request is further along.
  test.each<[CallJoinRequestStatus, CallJoinRequestStatus, CallAssistance['phase']]>([
    ['offered', 'connecting', 'inviting'],
    ['connecting', 'listening', 'listening'],
    ['uncertain', 'listening', 'listening'],
    ['listening', 'introducing', 'introducing'],
    ['introducing', 'active', 'human'],
    ['introducing', 'uncertain', 'inviting'],
    ['offered', 'declined', 'assistant'],
    ['active', 'withdrawn', 'assistant'],
  ])('from %s to %s leaves the call %s', (from, to, phase) => {
    expect(move(assistance('inviting', from), to)).toMatchObject({
      phase,
      revision: 8,
      requests: [{ status: to }],
    });
  });

  test('back to the offer forgets the intent to talk', () => {
    // A person who returns to the offer has to choose again, or the next connection would still
    // carry the old wish to talk.
    const state = assistance('inviting', { status: 'connecting', joinOnConnect: true });
    expect(move(state, 'offered').requests[0]).toMatchObject({ joinOnConnect: false });
  });

  test('to the same status changes nothing; withdrawing works after the window', () => {
    const state = assistance('inviting', 'offered');
    expect(move(state, 'offered')).toBe(state);
    // At 200 any other change of status would be refused, but an invitation must still be closable
    // once its window is over.
    expect(move(state, 'withdrawn', { now: 200 }).phase).toBe('assistant');
  });

  // The last row tries to skip steps: from "offered" the table leads only to "connecting",
  // "declined" or "withdrawn".
  test.each<[CallAssistance, CallJoinRequestStatus, object, string]>([
    [
      assistance('inviting', 'offered'),
      'connecting',
      { id: 'r9' },
      'This call invitation belongs to another person.',
    ],
    [assistance('ended', 'offered'), 'connecting', {}, 'This call has ended.'],
    [assistance('inviting', 'offered'), 'connecting', { now: 200 }, 'This invitation has ended.'],
    [
      assistance('inviting', 'offered'),
      'active',
      {},
      'This call invitation changed. Refresh before continuing.',
    ],
  ])('is refused (%#)', (state, status, changes, message) => {
    expect(() => move(state, status, changes)).toThrow(message);
  });
});

test('the end withdraws what is pending and leaves what is closed', () => {
  // The declined request keeps its status, because only pending ones are withdrawn, and an active
  // person is among those.
  const state = endCallAssistance(assistance('human', 'declined', 'active'));
  expect(state).toMatchObject({
    phase: 'ended',
    revision: 8,
    requests: [{ status: 'declined' }, { status: 'withdrawn' }],
  });
});

test('an active person is pending, but no longer an open invitation', () => {
  const state = assistance('human', 'active');
  expect(state.requests.some(isOpenCallJoin)).toBe(false);
  expect(hasPendingCallJoin(state, now)).toBe(true);
  // The until itself is already outside the window, so 200 against 200 is no longer pending.
  expect(hasPendingCallJoin(state, 200)).toBe(false);
  expect(hasPendingCallJoin({ ...state, phase: 'ended' }, now)).toBe(false);
  expect(hasPendingCallJoin(undefined, now)).toBe(false);
});

test('a status that only a newer service knows is no open invitation', () => {
  // The cast gets a value past the type that data from a newer service could hold at run time.
  expect(isOpenCallJoin({ status: 'expired' as CallJoinRequestStatus })).toBe(false);
});
