/*
 * Moves one session's reservation through its states without touching the store: each function
 * takes what is held and returns its replacement. A session may have several providers, and its
 * charge is fixed when a stop has been asked for and no provider is open, whichever comes last.
 * Until then the full reservation counts against the day. Messages may arrive twice or out of
 * order, so repeats keep the first times and a stop or close is remembered even before its
 * counterpart.
 */
import { dayMs } from '../../base/days';
import { refuseUsage } from './accountLimitError';
import { grantAssistantTime } from './assistantAllowance';
import type { AccountUsageState, AssistantReservation } from './usageState';

// The life of one session's reservation: reserved, started, stopped, and charged once it is quiet.

const SHORTEST_GRANT_MS = 1000;

export type AssistantGrant = { key: string; expiresAt: number; maximumDurationMs: number };

type Held = AssistantReservation | undefined;

function refuse(message = 'This assistant allowance has ended.'): never {
  refuseUsage(429, 'ACCOUNT_ASSISTANT_LIMIT', message);
}

const isStopped = ({ stopRequestedAt, completedAt }: AssistantReservation) =>
  stopRequestedAt !== undefined || completedAt !== undefined;

type Wish = { key: string; wantedMs: number; qaAssistantMinutes?: number };

export function reserved(
  state: AccountUsageState,
  { key, wantedMs, qaAssistantMinutes }: Wish,
  now: number,
): AssistantReservation {
  const held = state.assistants.find((other) => other.key === key);
  if (held && (isStopped(held) || held.expiresAt <= now))
    refuse('This assistant allowance has ended. Start a new assistant session.');
  // A repeated request gets the same reservation and draws no more time, even if it now wants a
  // different length.
  if (held) return held;
  // Catches NaN and infinite wishes too, which would otherwise reach the grant calculation.
  if (!Number.isFinite(wantedMs) || wantedMs < SHORTEST_GRANT_MS)
    refuse('No assistant time remains for this session.');
  const reservedMs = grantAssistantTime(state, now, Math.min(wantedMs, dayMs), qaAssistantMinutes);
  if (reservedMs < SHORTEST_GRANT_MS)
    refuse('This account has reached its daily assistant limit. Try again after midnight UTC.');
  return { key, at: now, expiresAt: now + reservedMs, reservedMs };
}

export function started(held: Held, now: number): AssistantReservation {
  if (!held || isStopped(held)) refuse();
  // A repeated start keeps the first time. A start after expiry is set to the expiry, so the
  // charge comes to zero.
  return { ...held, startedAt: held.startedAt ?? Math.min(now, held.expiresAt) };
}

export function providerOpened(held: Held, providerId: string, now: number): AssistantReservation {
  if (!held || isStopped(held) || held.expiresAt <= now) refuse();
  // A closed provider can't be opened again under the same id, so an opening that arrives after
  // its close is refused.
  if (held.providers?.some(({ id, closed }) => id === providerId && closed)) refuse();
  return withProvider(held, { id: providerId, closed: false });
}

export function providerClosed(held: Held, providerId: string, now: number): Held {
  // Closing a provider of an unknown session gives undefined, which leaves the state unchanged.
  return held && chargedIfQuiet(withProvider(held, { id: providerId, closed: true }), now);
}

/** A stop that overtakes its reservation leaves an empty one, which refuses the latecomer. */
export function stopped(held: Held, key: string, now: number): AssistantReservation {
  const reservation = held ?? { key, at: now, expiresAt: now, reservedMs: 0 };
  return chargedIfQuiet({ ...reservation, stopRequestedAt: held?.stopRequestedAt ?? now }, now);
}

function withProvider(held: AssistantReservation, provider: { id: string; closed: boolean }) {
  const byId = new Map([...(held.providers ?? []), provider].map((one) => [one.id, one]));
  return { ...held, providers: [...byId.values()] };
}

function chargedIfQuiet(held: AssistantReservation, now: number): AssistantReservation {
  // A session that never started gets an infinite start, which makes the difference negative and
  // the charge 0.
  const { stopRequestedAt, completedAt, providers = [], startedAt = Infinity } = held;
  if (
    stopRequestedAt === undefined ||
    completedAt !== undefined ||
    providers.some(({ closed }) => !closed)
  )
    return held;
  return {
    ...held,
    completedAt: now,
    chargedMs: Math.max(0, Math.min(now, held.expiresAt) - startedAt),
  };
}
