/*
 * Keeps an account within its number limit while orders are still open, by counting owned, pending
 * and reserved numbers together. Each call first brings the reservations in line with the owned
 * list, then checks the request against them.
 */
import { refuseUsage } from './accountLimitError';
import { type AccountUsageState, effectiveLimits } from './usageState';

type Wish = { key: string; number: string; owned: readonly string[]; pending: readonly string[] };

/** Holds a place for a number before it is ordered. A place lasts until it is released, or its number is. */
export function withNumberReserved(
  state: AccountUsageState,
  { key, number, owned, pending }: Wish,
): AccountUsageState {
  // A reservation is confirmed once its number appears among the owned ones. If a confirmed number
  // is later missing, it was released and its place is freed; an unconfirmed one stays.
  const numbers = state.numbers
    .filter((held) => !held.confirmed || owned.includes(held.number))
    .map((held) => ({ ...held, confirmed: owned.includes(held.number) }));
  const known = numbers.find((held) => held.key === key);
  if (known?.number === number) return { ...state, numbers };
  if (known)
    refuseUsage(
      409,
      'ACCOUNT_USAGE_CONFLICT',
      'This number request already belongs to another number.',
    );

  // A set counts a number once, even when it is both owned and reserved.
  const held = new Set([...owned, ...pending, ...numbers.map((reserved) => reserved.number)]);
  if (held.has(number)) {
    refuseUsage(
      409,
      'ACCOUNT_NUMBER_ALREADY_HELD',
      'This account already owns or has an unconfirmed order for this number.',
    );
  }
  const limit = effectiveLimits(state).numbers;
  if (limit !== null && held.size >= limit) {
    refuseUsage(
      429,
      'ACCOUNT_NUMBER_LIMIT',
      `This account can hold ${limit} phone numbers. Release a number before adding another.`,
    );
  }
  return { ...state, numbers: [...numbers, { key, number, confirmed: false }] };
}
