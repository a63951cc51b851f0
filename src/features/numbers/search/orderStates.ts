import { numberOrderIsOver, type NumberOrder } from '@/domain';

export type OrderState = 'in-progress' | 'needs-review' | 'unconfirmed' | 'owned';

/**
 * The numbers that can't be ordered again. An order whose number is owned or released is over, but
 * results that are older than a line may still offer the line's number.
 */
export function orderStates(
  orders: readonly Pick<NumberOrder, 'number' | 'status'>[],
  checks: readonly { number: string; missing?: boolean }[],
  lines: readonly { number: string }[] = [],
): ReadonlyMap<string, OrderState> {
  const states = new Map<string, OrderState>([
    ...lines.map(({ number }) => [number, 'owned'] as const),
    ...checks
      .filter(({ missing }) => !missing)
      .map(({ number }) => [number, 'unconfirmed'] as const),
  ]);
  for (const { number, status } of orders) {
    if (numberOrderIsOver(status)) continue;
    states.set(number, orderNeedsReview(status) ? 'needs-review' : 'in-progress');
  }
  return states;
}

export function orderNeedsReview(status: NumberOrder['status']): boolean {
  return status === 'failed' || status === 'uncertain';
}
