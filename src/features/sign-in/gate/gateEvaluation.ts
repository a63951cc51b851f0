import {
  type Account,
  authGateScreen,
  chooseVisibleAccount,
  type GateScreen,
  nextRememberedAccountTrust,
  type RememberedAccountTrust,
  sessionAnsweredSignedOut,
  type SessionRecord,
  type SessionState,
  sessionStillDenied,
  sessionStillUnavailable,
  sessionValidationPending,
  shouldConcealPendingNativeWorkspace,
} from '@/api/auth/sessionRules';

const platform = 'android';

/** What the gate keeps from one look at the session to the next. */
export type GateState = {
  /** This device lets go of the session: the person signs out. */
  dropped: boolean;
  denied: boolean;
  unavailable: boolean;
  /** The failure seen last, so that each counts once. */
  failure: SessionState['error'];
  failedChecks: number;
  trust: RememberedAccountTrust;
};

export const firstGateState: GateState = {
  dropped: false,
  denied: false,
  unavailable: false,
  failure: null,
  failedChecks: 0,
  trust: 'trusted',
};

/** What the last check says of the session, and whether it can be relied on. */
export type SessionCheck = Omit<GateState, 'trust'> & {
  sessionAccount: Account | null;
  session: SessionRecord | undefined;
  validationPending: boolean;
  /** Neither running nor failed. */
  settled: boolean;
  /** Refused by the service or dropped by this device. */
  rejected: boolean;
  /** The service knows of no session, or refused it: whoever was here has left. */
  ended: boolean;
};

export function readSessionCheck(session: SessionState, state: GateState): SessionCheck {
  const { data, error, isPending, isRefetching } = session;
  const denied = sessionStillDenied(state.denied, session);
  const rejected = denied || state.dropped;
  const unavailable = sessionStillUnavailable(state.unavailable, session, denied);
  const failure = rejected ? null : error;
  const newFailures = failure && failure !== state.failure ? 1 : 0;
  const validationPending =
    !unavailable && sessionValidationPending(platform, isPending, isRefetching);
  return {
    dropped: state.dropped,
    denied,
    unavailable,
    failure,
    failedChecks: unavailable ? state.failedChecks + newFailures : 0,
    sessionAccount: rejected ? null : (data?.account ?? null),
    session: data?.session,
    validationPending,
    settled: !validationPending && !unavailable,
    rejected,
    ended: denied || sessionAnsweredSignedOut(session),
  };
}

/** What the device knows of the account besides the session. */
export type DeviceAccounts = {
  boundPendingAccount: Account | null;
  rememberedAccount: Account | null;
  rememberedAccountPending: boolean;
  signInPending: boolean;
  credentialPresent: boolean;
};

export type GateEvaluation = {
  /** To be kept for the next evaluation; the same object when nothing has changed. */
  state: GateState;
  account: Account | null;
  screen: GateScreen;
  /** The account is ready behind the loading screen, but not confirmed enough to be shown. */
  concealed: boolean;
  awaitingSignIn: boolean;
};

/** Who is on screen, and which screen that is. */
export function evaluateGate(
  session: SessionState,
  state: GateState,
  device: DeviceAccounts,
): GateEvaluation {
  const check = readSessionCheck(session, state);
  const { denied, unavailable, failure, failedChecks, sessionAccount, settled, rejected } = check;
  const { validationPending } = check;
  const concealed = shouldConcealPendingNativeWorkspace(
    platform,
    validationPending,
    device.boundPendingAccount !== null,
  );
  const trust = nextRememberedAccountTrust(state.trust, {
    confirmed: settled && sessionAccount !== null,
    rejected: rejected || (settled && sessionAccount === null),
    signInPending: device.signInPending,
  });
  const account = chooseVisibleAccount({
    boundAccount: device.boundPendingAccount,
    sessionAccount,
    rememberedAccount: device.rememberedAccount,
    trust,
    sessionUnavailable: unavailable,
    concealPending: concealed,
    credentialPresent: device.credentialPresent,
  });
  const awaitingSignIn = trust === 'signed-in';
  const screen = authGateScreen({
    platform,
    account,
    validationPending,
    sessionUnavailable: unavailable,
    rememberedAccountPending: device.rememberedAccountPending,
    rejected,
    awaitingSignIn,
    failedChecks,
  });
  const next = { dropped: state.dropped, denied, unavailable, failure, failedChecks, trust };
  return {
    state: isSameState(next, state) ? state : next,
    account,
    screen,
    concealed,
    awaitingSignIn,
  };
}

function isSameState(one: GateState, other: GateState): boolean {
  return (Object.keys(one) as (keyof GateState)[]).every((name) => one[name] === other[name]);
}
