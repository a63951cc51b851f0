import { formatVizezNumber } from '@/domain/calls/numberFormatting';
import type { NumberDiscoveryResult } from '@/domain/numbers/acquisition/numberDiscoveryResult';
import type { NumberOrder } from '@/domain/numbers/acquisition/numberOrder';
import { type Account, perAccount } from '../../account';
import { phoneOf } from '../../phone';

type Purchase = {
  order: NumberOrder;
  /** What the carrier delivers, and when, once it took the order. */
  delivery?: { quote: NumberDiscoveryResult; at: number };
};

export const purchasesOf = perAccount(() => new Map<string, Purchase>());

/** All orders. A number that has arrived is a line, and its order goes on being listed as owned. */
export function numberOrdersOf(account: Account): NumberOrder[] {
  const purchases = purchasesOf(account);
  for (const { order, delivery } of purchases.values()) {
    if (!delivery || delivery.at > Date.now()) continue;
    const { number, country, capabilities } = delivery.quote;
    phoneOf(account).lines.set(order.id, {
      id: order.id,
      number,
      label: order.label || formatVizezNumber(number, country),
      country,
      ...capabilities,
      inbound: true,
      status: 'active',
    });
    purchases.set(number, { order: { ...order, status: 'owned' } });
  }
  return [...purchases.values()].map(({ order }) => order);
}
