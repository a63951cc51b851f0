import { REQUEST_DEADLINE_MS, retryAfterMs } from '@/api';
import { isAppAway, onAppStateChange } from '@/platform/foreground';
import { pause } from '@/platform/pause';
import { settle, within } from '../settlement';
import { isCallEndRefused, isUnknownOutcome } from './endFailures';

const SERVER_FIRST_MS = 3000;
const RETRY_DELAY_MS = 2000;
const LONGEST_RETRY_AFTER_MS = 60_000;
const LONGEST_TIMER_MS = 2_147_483_647;

/** Ends a call on the service, and calls `onSent` when its request is handed to the network. */
export type ServerStep = (onSent: () => void) => Promise<unknown>;

export type EndOptions = {
  /** "server first" gives the service a head start, so that it knows who ended the call. */
  order?: 'together' | 'server first';
  /** The service's side stayed unknown for good. */
  unconfirmed?(): void;
};

/** Nothing for an attempt that succeeded. */
type FailedAttempt = { failure: unknown; sent: boolean } | undefined;

/**
 * Ends a call on both sides, which fail apart, and gives the failures to report now. An unknown
 * outcome on the service is not among them while the phone has hung up: it is tried again later.
 */
export async function hangUpAndEnd(
  hangUp: () => Promise<unknown>,
  server: ServerStep | undefined,
  { order = 'together', unconfirmed = () => {} }: EndOptions = {},
): Promise<unknown[]> {
  if (!server) return failuresOf(hangUp);

  let local = order === 'together' ? failuresOf(hangUp) : undefined;
  const ending = attempt(server);
  if (!local && !(await settlesOnScreen(SERVER_FIRST_MS, ending))) {
    void settleLate(ending, server, unconfirmed);
    return failuresOf(hangUp);
  }
  local ??= failuresOf(hangUp);

  const [failures, failed] = await Promise.all([local, ending]);
  if (!failed) return failures;
  if (failures.length > 0 || !isUnknownOutcome(failed.failure))
    return [...failures, failed.failure];
  void retryLate(failed, server, unconfirmed);
  return [];
}

async function failuresOf(step: () => Promise<unknown>): Promise<unknown[]> {
  const outcome = await settle(step);
  return outcome.status === 'rejected' ? [outcome.reason] : [];
}

async function attempt(server: ServerStep): Promise<FailedAttempt> {
  let sent = false;
  const outcome = await settle(() => server(() => (sent = true)));
  return outcome.status === 'rejected' ? { failure: outcome.reason, sent } : undefined;
}

async function settlesWithin(ms: number, ending: Promise<FailedAttempt>): Promise<boolean> {
  const settled = ending.then(() => true);
  return (await within(ms, settled)) ?? false;
}

/** The phone stops all timers while the app is away, so nothing is waited for there. */
async function settlesOnScreen(ms: number, ending: Promise<FailedAttempt>): Promise<boolean> {
  let stop = () => {};
  const away = new Promise<false>((resolve) => {
    const look = () => isAppAway() && resolve(false);
    stop = onAppStateChange(look);
    look();
  });
  return Promise.race([settlesWithin(ms, ending), away]).finally(() => stop());
}

/** Nobody waits for this attempt any more, so whatever goes wrong with it has to be told. */
async function settleLate(
  ending: Promise<FailedAttempt>,
  server: ServerStep,
  unconfirmed: () => void,
): Promise<void> {
  if (!(await settlesWithin(REQUEST_DEADLINE_MS, ending))) return unconfirmed();
  const failed = await ending;
  if (!failed) return;
  if (isUnknownOutcome(failed.failure)) await retryLate(failed, server, unconfirmed);
  else unconfirmed();
}

async function retryLate(
  first: NonNullable<FailedAttempt>,
  server: ServerStep,
  unconfirmed: () => void,
): Promise<void> {
  let failed: FailedAttempt = first;
  for (let left = first.sent ? 1 : 2; failed && isUnknownOutcome(failed.failure); left--) {
    const delay = retryAfterMs(failed.failure) ?? RETRY_DELAY_MS;
    if (left === 0 || (failed.sent && delay > LONGEST_RETRY_AFTER_MS)) return unconfirmed();
    await pause(Math.min(delay, LONGEST_TIMER_MS));
    failed = await attempt(server);
  }
  if (failed && !isCallEndRefused(failed.failure)) unconfirmed();
}
