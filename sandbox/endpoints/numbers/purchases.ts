import { randomUUID } from 'node:crypto';
import { formatVizezNumber } from '@/domain/calls/numberFormatting';
import type { NumberDiscoveryResult } from '@/domain/numbers/acquisition/numberDiscoveryResult';
import {
  isUnconfirmedNumberOrder,
  type NumberOrder,
} from '@/domain/numbers/acquisition/numberOrder';
import { purchaseNumber } from '@/domain/numbers/acquisition/numberPurchase';
import { normalizeLineLabel } from '@/domain/numbers/lines/lineLabel';
import { type Account, perAccount } from '../../account';
import { post } from '../../endpoint';
import { withLedger } from '../../limits';
import { phoneOf } from '../../phone';
import { askCarrier, carrierOf } from './carrier';
import { quoteOf } from './discovery';

type Purchase = {
  order: NumberOrder;
  /** What the carrier delivers, and when, once it took the order. */
  delivery?: { quote: NumberDiscoveryResult; at: number };
};

const purchasesOf = perAccount(() => new Map<string, Purchase>());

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

export const purchaseEndpoints = [
  post('/v1/numbers/purchase', ({ account, body, sandbox }) => {
    const purchases = purchasesOf(account);
    const { label: given } = Object(body) as { label?: unknown };
    const isBlank = given === undefined || (typeof given === 'string' && given.trim() === '');
    const label = isBlank ? undefined : normalizeLineLabel(given);
    return purchaseNumber(
      {
        async quote(number) {
          // What the carrier has delivered by now is a line, and can't be bought again.
          numberOrdersOf(account);
          return quoteOf(sandbox, account, number);
        },
        async claim(number) {
          const open = numberOrdersOf(account).find(isUnconfirmedNumberOrder);
          if (open) return { order: open, fresh: false };
          const order = { id: randomUUID(), number, status: 'dispatching' as const, label };
          purchases.set(number, { order });
          return { order, fresh: true };
        },
        // No other order is open: `claim` would have given that one.
        async authorize({ id, number }) {
          const owned = [...phoneOf(account).lines.values()].map((line) => line.number);
          withLedger(sandbox, account, (ledger) => ledger.reserveNumber(id, number, owned));
        },
        async purchase(quote, order) {
          await askCarrier(account, () => {
            const delivery = { quote, at: Date.now() + carrierOf(account).deliveryMs };
            purchases.set(order.number, { order, delivery });
          });
          return `order-${order.id}`;
        },
        async save(order) {
          // From here on the order is over, or keeps the next one out until it is a line.
          withLedger(sandbox, account, (ledger) => ledger.releaseNumberReservation(order.id));
          const saved = { ...order, label };
          purchases.set(order.number, { ...purchases.get(order.number), order: saved });
          return saved;
        },
      },
      body,
    );
  }),
];
