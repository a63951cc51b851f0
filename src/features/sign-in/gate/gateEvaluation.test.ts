/*
 * Checks the gate's decisions as plain functions, without React or storage. A table runs
 * evaluateGate once for each situation, from a session, what the device knows and the state kept
 * so far, and compares the screen, the account and the concealment. The tests after it feed the
 * returned state into the next call, as the gate does between renders, to check failure counting,
 * object identity and a refusal that outlasts its own answer.
 */
import {
  type DeviceAccounts,
  evaluateGate,
  firstGateState,
  type GateState,
  readSessionCheck,
} from './gateEvaluation';
import type { Account, SessionState } from '@/api/auth/sessionRules';

const maya: Account = { id: 'maya', name: 'Maya' };
const jonas: Account = { id: 'jonas', name: 'Jonas' };

/**
 * With null there is still a user and a session, only no account: somebody the service knows but
 * can't let in.
 */
const sessionOf = (account: Account | null): SessionState['data'] => ({
  user: { ownerAccountId: account?.id, name: account?.name ?? '' },
  session: { id: 's', token: 't', expiresAt: new Date(0) },
  account,
});

const checking = { data: null, isPending: true, isRefetching: true, error: null };
const signedOut = { data: null, isPending: false, isRefetching: false, error: null };
/**
 * One object for all uses, so its error keeps its identity. The gate compares errors by identity,
 * and looking at this one twice in a row is a single failure.
 */
const failed = { ...signedOut, error: { message: 'offline' } };
/**
 * The status is what tells a refusal from a lost connection, which carries only a message.
 */
const refused = { ...signedOut, error: { status: 403 } };
const confirmed = { ...signedOut, data: sessionOf(maya) };
/**
 * A check that runs while the data of the last one is still there, unlike `checking`, which has
 * none.
 */
const checkingAgain = { ...confirmed, isRefetching: true };

const nothingKnown: DeviceAccounts = {
  boundPendingAccount: null,
  rememberedAccount: null,
  rememberedAccountPending: false,
  signInPending: false,
  credentialPresent: true,
};
const remembering = { ...nothingKnown, rememberedAccount: maya };

/**
 * Name, session, changes to nothingKnown, changes to firstGateState, and what is expected.
 */
type Situation = [
  string,
  SessionState,
  Partial<DeviceAccounts>,
  Partial<GateState>,
  { screen: string; account?: Account; concealed?: true },
];

// The state holds the count before the look at the session. With failedChecks 2 and an error not
// seen yet, the count becomes 3 and a new sign-in turns 'unreachable'; with 0 it becomes 1 and the
// screen is still 'loading'.
test.each<Situation>([
  ['launch, nothing read yet', checking, nothingKnown, {}, { screen: 'loading' }],
  [
    'launch with an account bound to the credential',
    checking,
    { boundPendingAccount: maya },
    {},
    { screen: 'account', account: maya },
  ],
  [
    'launch with a remembered account alone',
    checking,
    remembering,
    {},
    { screen: 'account', account: maya, concealed: true },
  ],
  [
    'launch with a remembered account whose credential is gone',
    checking,
    { ...remembering, credentialPresent: false },
    {},
    { screen: 'loading' },
  ],
  ['a confirmed check', confirmed, nothingKnown, {}, { screen: 'account', account: maya }],
  [
    'a later check',
    checkingAgain,
    remembering,
    {},
    { screen: 'account', account: maya, concealed: true },
  ],
  ['no network, remembered', failed, remembering, {}, { screen: 'account', account: maya }],
  [
    'no network, the store not read yet',
    failed,
    { rememberedAccountPending: true },
    {},
    { screen: 'loading' },
  ],
  ['no network, nobody remembered', failed, nothingKnown, {}, { screen: 'sign-in' }],
  [
    'no network, somebody else remembered than the session says',
    { ...failed, data: sessionOf(maya) },
    { rememberedAccount: jonas, credentialPresent: false },
    {},
    { screen: 'sign-in' },
  ],
  ['the service knows no session', signedOut, remembering, {}, { screen: 'sign-in' }],
  [
    'a user without an account',
    { ...signedOut, data: sessionOf(null) },
    {},
    {},
    { screen: 'sign-in' },
  ],
  ['the session is refused', refused, remembering, {}, { screen: 'sign-in' }],
  [
    'refused before, and now no network',
    failed,
    remembering,
    { denied: true },
    { screen: 'sign-in' },
  ],
  ['the session is dropped', confirmed, remembering, { dropped: true }, { screen: 'sign-in' }],
  ['dropped, and checked again', checkingAgain, {}, { dropped: true }, { screen: 'loading' }],
  [
    'a new sign-in, first failed check',
    failed,
    remembering,
    { trust: 'signed-in', failedChecks: 0 },
    { screen: 'loading' },
  ],
  [
    'a new sign-in, third failed check',
    failed,
    remembering,
    { trust: 'signed-in', failedChecks: 2 },
    { screen: 'unreachable' },
  ],
  [
    'relaunched before the sign-in was confirmed',
    failed,
    { signInPending: true },
    { failedChecks: 2 },
    { screen: 'unreachable' },
  ],
  [
    'unreachable, but the session was dropped',
    failed,
    {},
    { trust: 'signed-in', failedChecks: 5, dropped: true },
    { screen: 'sign-in' },
  ],
])('%s', (_, session, device, state, expected) => {
  const gate = evaluateGate(
    session,
    { ...firstGateState, ...state },
    { ...nothingKnown, ...device },
  );
  const { screen, account, concealed } = gate;
  // Concealment only matters on the account screen, so it reads as false on the others. A row that
  // names no account expects null.
  expect({ screen, account, concealed: screen === 'account' && concealed }).toEqual({
    account: null,
    concealed: false,
    ...expected,
  });
});

test('every failure counts once, until a check succeeds', () => {
  let state = firstGateState;
  const look = (session: SessionState) => {
    ({ state } = evaluateGate(session, state, nothingKnown));
    return state.failedChecks;
  };
  const again = { ...checking, isPending: false };
  const failures = [failed, failed, again, { ...failed, error: {} }, again, confirmed];
  // The first error counts 1, and the same object again adds nothing. A running check has no error
  // but keeps the count at 1; the new error object makes it 2, the next check keeps that, and the
  // confirmed one sets it to 0.
  expect(failures.map(look)).toEqual([1, 1, 1, 2, 2, 0]);
});

test('nothing new leaves the state as it is', () => {
  const { state } = evaluateGate(confirmed, firstGateState, nothingKnown);
  // Identity matters here: useAuthGate sets the state while rendering whenever it gets another
  // object, so an equal copy each time would render without end.
  expect(evaluateGate(confirmed, state, nothingKnown).state).toBe(state);
});

test('a refusal ends the session even while another check runs', () => {
  const { state } = evaluateGate(refused, firstGateState, nothingKnown);
  // Maya's data is present in this session, yet the kept refusal hides her until a finished check
  // brings her back.
  expect(readSessionCheck(checkingAgain, state)).toMatchObject({
    ended: true,
    sessionAccount: null,
  });
  expect(readSessionCheck(confirmed, state)).toMatchObject({ ended: false, sessionAccount: maya });
});
