/*
 * Runs each change to an account's usage as one step in the store: old entries are pruned, a
 * function from the neighbouring modules works out the next state, and the result is saved. Those
 * functions take a state and return a new one or throw, so a refusal leaves what was stored
 * untouched. QA checks on destinations and number purchases come before the store is opened. Calls
 * and texts go through `admit`, numbers are reserved and released by key, and assistant sessions
 * are reserved, started and stopped under one key.
 */
import { dayMs, utcMidnight } from '../../base/days';
import {
  authorizeQaDestination,
  authorizeQaOperation,
  type QaAccountPolicy,
} from '../qa/qaAccount';
import { AccountLimitError, refuseUsage } from './accountLimitError';
import {
  admitAttempt,
  type AdmissionRequest,
  admitReplyCheck,
  attemptKey,
  recentAttempts,
  seedResource,
  type UsageResource,
} from './admissions';
import {
  type AssistantGrant,
  providerClosed,
  providerOpened,
  reserved,
  started,
  stopped,
} from './assistantReservations';
import { withNumberReserved } from './numberReservations';
import {
  AccountLimitOverride,
  type AccountUsageState,
  type AssistantReservation,
} from './usageState';

type State = AccountUsageState;

export type AccountUsageStore = {
  /** Runs the step at once and saves the state it gives; when the step throws, nothing is saved. */
  transaction<Value>(step: (state: State) => { state: State; value: Value }): Value;
};

/** An account's ledger. Every operation passes or throws an `AccountLimitError`. */
export function accountLimits(
  store: AccountUsageStore,
  clock: () => number = () => Date.now(),
  qaPolicy?: QaAccountPolicy,
) {
  function transact<Value>(
    step: (state: State, now: number) => { state: State; value: Value },
  ): Value {
    try {
      return store.transaction((stored) => {
        // One reading of the clock serves both pruning and the step, so they agree on which
        // entries still count.
        const now = clock();
        return step(pruned(stored, now, qaPolicy), now);
      });
    } catch (failure) {
      // Refusals pass through with their own status and code. Other failures, such as a store that
      // can't be read or an override that doesn't parse, become a 503, so a check that couldn't be
      // made never lets an operation through.
      if (failure instanceof AccountLimitError) throw failure;
      refuseUsage(
        503,
        'ACCOUNT_USAGE_UNAVAILABLE',
        'Account usage checks are unavailable. Nothing was started; try again shortly.',
      );
    }
  }
  const change = (step: (state: State, now: number) => State): void =>
    transact((state, now) => ({ state: step(state, now), value: undefined }));
  // The step gets undefined when no reservation has this key, and decides itself whether that is
  // refused, ignored or turned into a new reservation.
  const changeAssistant = (
    key: string,
    step: (held: AssistantReservation | undefined, now: number) => AssistantReservation | undefined,
  ) =>
    change((state, now) =>
      withAssistant(
        state,
        step(
          state.assistants.find((held) => held.key === key),
          now,
        ),
      ),
    );
  const initialize = (resources: readonly UsageResource[]) =>
    change((state, now) =>
      resources.reduce((seeded, resource) => seedResource(seeded, resource, now, qaPolicy), state),
    );

  return {
    initialize,

    admit(
      { operation, requestId, fingerprint, destination }: AdmissionRequest,
      resource: UsageResource,
    ) {
      authorizeQaDestination(qaPolicy, destination);
      // History must be entered before the limit is checked, or calls made before the ledger knew
      // the resource would not count. This is a transaction of its own, so the history stays even
      // when the attempt is then refused.
      initialize([resource]);
      const key = attemptKey(resource.resourceId, operation, requestId);
      change((state, at) => admitAttempt(state, { key, fingerprint, operation, at }, qaPolicy));
    },

    admitSmsReplyCheck: () => change(admitReplyCheck),

    reserveNumber(
      key: string,
      number: string,
      owned: readonly string[],
      pending: readonly string[] = [],
    ) {
      authorizeQaOperation(qaPolicy, 'number-purchase');
      change((state) => withNumberReserved(state, { key, number, owned, pending }));
    },

    // Releasing a key that holds nothing changes nothing, so a release can be repeated.
    releaseNumberReservation: (key: string) =>
      change((state) => ({ ...state, numbers: state.numbers.filter((held) => held.key !== key) })),

    reserveAssistant: (key: string, wantedMs: number): AssistantGrant =>
      transact((state, now) => {
        const qaAssistantMinutes = qaPolicy?.assistantMinutesPerDay;
        const reservation = reserved(state, { key, wantedMs, qaAssistantMinutes }, now);
        const { expiresAt } = reservation;
        // A repeated key gets its existing reservation back, so the duration is what remains: 10
        // minutes reserved and asked for again after 4 gives 6.
        return {
          state: withAssistant(state, reservation),
          value: { key, expiresAt, maximumDurationMs: expiresAt - now },
        };
      }),

    assistantStarted: (key: string) => changeAssistant(key, started),
    assistantProviderStarted: (key: string, providerId: string) =>
      changeAssistant(key, (held, now) => providerOpened(held, providerId, now)),
    assistantProviderStopped: (key: string, providerId: string) =>
      changeAssistant(key, (held, now) => providerClosed(held, providerId, now)),
    assistantStopped: (key: string) => changeAssistant(key, (held, now) => stopped(held, key, now)),

    // Null removes the override and brings the default limits back into force. Otherwise the new
    // override replaces the old one whole, stamped with the time of the change.
    setOverride: (wanted: Omit<AccountLimitOverride, 'changedAt'> | null) =>
      change(({ override, ...state }, changedAt) =>
        wanted
          ? { ...state, override: AccountLimitOverride.parse({ ...wanted, changedAt }) }
          : state,
      ),
  };
}

/** Drops what can't count any more, so that every check reads short lists. */
function pruned(state: State, now: number, qaPolicy: QaAccountPolicy | undefined): State {
  // Sessions that expired since the start of yesterday are kept, so a late stop or provider close
  // still finds its reservation. At any time on day 11, those that expired on day 10 remain and
  // those that expired on day 9 are gone.
  return {
    ...state,
    attempts: recentAttempts(state.attempts, now, qaPolicy),
    assistants: state.assistants.filter(({ expiresAt }) => expiresAt > utcMidnight(now) - dayMs),
  };
}

function withAssistant(state: State, reservation: AssistantReservation | undefined): State {
  if (!reservation) return state;
  // The last entry for a key wins, so an update replaces the reservation in its place and a new
  // key goes to the end.
  const byKey = new Map([...state.assistants, reservation].map((held) => [held.key, held]));
  return { ...state, assistants: [...byKey.values()] };
}
