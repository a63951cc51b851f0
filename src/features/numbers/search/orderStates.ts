import type { NumberOrder } from '@/domain';

export type OrderState = 'in-progress' | 'needs-review' | 'unconfirmed';

/** The numbers that can't be ordered again. An order whose number is owned or released is over. */
export function orderStates(
  orders: readonly Pick<NumberOrder, 'number' | 'status'>[],
  checks: readonly { number: string }[],
): ReadonlyMap<string, OrderState> {
  const states = new Map<string, OrderState>(checks.map(({ number }) => [number, 'unconfirmed']));
  for (const { number, status } of orders) {
    if (status === 'owned' || status === 'released') continue;
    states.set(number, orderNeedsReview(status) ? 'needs-review' : 'in-progress');
  }
  return states;
}

export function orderNeedsReview(status: NumberOrder['status']): boolean {
  return status === 'failed' || status === 'uncertain';
}
