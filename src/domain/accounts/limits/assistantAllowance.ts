/*
 * Works out how much assistant time an account has used and can still get, per UTC day. Usage is
 * not stored as a total but summed from the reservations on each reading, so a changed reservation
 * shows at once. The status report and new reservations share the same grant calculation and
 * therefore agree.
 */
import { dayMs, utcMidnight } from '../../base/days';
import { type AccountUsageState, effectiveLimits } from './usageState';

export type AssistantAllowance = ReturnType<typeof assistantAllowanceStatus>;

/** Where an account stands in its UTC day of assistant time. */
export function assistantAllowanceStatus(
  state: AccountUsageState,
  observedAt = Date.now(),
  qaAssistantMinutes?: number,
) {
  const limitMinutes = dailyMinutes(state, qaAssistantMinutes);
  const windowStart = utcMidnight(observedAt);
  // The longest session can exceed what remains today, since it may run past midnight: at 23:50
  // with 10 of 60 minutes left and nothing held tomorrow, it is 70 minutes.
  return {
    observedAt,
    limitMinutes,
    windowStart,
    resetsAt: windowStart + dayMs,
    usedMs: usedOn(state, windowStart),
    remainingMs: limitMinutes === null ? null : leftOn(state, windowStart, limitMinutes),
    maximumSessionMs: grantAssistantTime(state, observedAt, dayMs, qaAssistantMinutes),
    heldReservations: state.assistants.filter(({ chargedMs }) => chargedMs === undefined).length,
    unclosedProviders: state.assistants
      .flatMap(({ providers = [] }) => providers)
      .filter(({ closed }) => !closed).length,
  };
}

/** Draws on each day for the time that falls in it, and stops at the first that can't give it all. */
export function grantAssistantTime(
  state: AccountUsageState,
  from: number,
  wanted: number,
  qaAssistantMinutes?: number,
): number {
  const minutes = dailyMinutes(state, qaAssistantMinutes) ?? Infinity;
  let granted = 0;
  while (granted < wanted) {
    const time = from + granted;
    const day = utcMidnight(time);
    const span = Math.min(wanted - granted, day + dayMs - time);
    // With 5 minutes left at 23:50, a wish for 30 gets 5: the span to midnight is 10, so the loop
    // breaks and tomorrow's time isn't used. A session can't pause over the gap.
    const given = Math.floor(Math.min(span, leftOn(state, day, minutes)));
    granted += given;
    if (given < span) break;
  }
  return granted;
}

function dailyMinutes(state: AccountUsageState, qaCap: number | undefined): number | null {
  const own = effectiveLimits(state).assistantMinutesPerDay;
  // A QA cap can lower the account's own limit but never raise it, and it applies even where that
  // limit is null.
  return qaCap === undefined ? own : Math.min(own ?? Infinity, qaCap);
}

const leftOn = (state: AccountUsageState, day: number, minutes: number) =>
  Math.max(0, minutes * 60_000 - usedOn(state, day));

function usedOn({ assistants }: AccountUsageState, day: number): number {
  return assistants.reduce((sum, { at, expiresAt, startedAt = at, chargedMs }) => {
    // Until it is charged, a reservation counts in full up to its expiry, so parallel sessions
    // can't be promised the same time.
    const [from, to] =
      chargedMs === undefined ? [at, expiresAt] : [startedAt, startedAt + chargedMs];
    return sum + Math.max(0, Math.min(to, day + dayMs) - Math.max(from, day));
  }, 0);
}
