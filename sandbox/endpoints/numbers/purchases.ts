/*
 * Buys a number by running the domain's purchase flow on the account's stored orders. `claim`
 * opens an order or gives back the one still open, `authorize` reserves it in the ledger,
 * `purchase` asks the carrier, and `save` records the result and ends the reservation.
 * `numberOrdersOf` later turns a due delivery into a line.
 */
import { randomUUID } from 'node:crypto';
import { isUnconfirmedNumberOrder } from '@/domain/numbers/acquisition/numberOrder';
import { purchaseNumber } from '@/domain/numbers/acquisition/numberPurchase';
import { normalizeLineLabel } from '@/domain/numbers/lines/lineLabel';
import { post } from '../../endpoint';
import { withLedger } from '../../limits';
import { phoneOf } from '../../phone';
import { askCarrier, carrierOf } from './carrier';
import { quoteOf } from './discovery';
import { numberOrdersOf, purchasesOf } from './numberOrders';

export const purchaseEndpoints = [
  post('/v1/numbers/purchase', ({ account, body, sandbox }) => {
    const purchases = purchasesOf(account);
    const { label: given } = Object(body) as { label?: unknown };
    // A blank label counts as none, and the line is then named after its number. Other values,
    // null too, go to `normalizeLineLabel`.
    const isBlank = given === undefined || (typeof given === 'string' && given.trim() === '');
    const label = isBlank ? undefined : normalizeLineLabel(given);
    return purchaseNumber(
      {
        quote: async (number) => quoteOf(sandbox, account, number),
        async claim(number) {
          // `numberOrdersOf` first settles deliveries that are due, so an arrived number doesn't
          // block the next purchase. Nothing is awaited before the order is stored, so two
          // requests can't both open one.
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
          // Spreads the stored purchase to keep its `delivery`. Without that the number would
          // never become a line.
          purchases.set(order.number, { ...purchases.get(order.number), order: saved });
          return saved;
        },
      },
      body,
    );
  }),
];
