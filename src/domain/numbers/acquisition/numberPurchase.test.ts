/*
 * Runs purchaseNumber against an account kept in memory and checks the two helpers that tell which
 * purchases are still open. The shop helper builds a context whose claim, purchase and save work
 * on one kept record, so a test can see both the stored order and how often the carrier was asked.
 * Cases change the quote, the confirmation or single context functions to reach each refusal and
 * outcome.
 */
import { LiveError } from '../../calls/liveError';
import type { NumberDiscoveryResult } from './numberDiscoveryResult';
import {
  type NumberOrder,
  positivelyObservedNumberPurchases,
  requireReconciledNumberPurchase,
} from './numberOrder';
import { type NumberPurchaseContext, purchaseNumber } from './numberPurchase';

const number = '+14155550123';
const quote: NumberDiscoveryResult = {
  number,
  country: 'US',
  name: '(415) 555-0123',
  locality: 'Oakland',
  numberType: 'local',
  capabilities: { voice: true, sms: true },
  match: { kind: 'browse', token: '', approximate: false },
  amount: '1.15',
  currency: 'USD',
  addressRequirements: 'none',
  expiresAt: 1000,
};

/** An account's number shop: what it keeps, and how often the carrier was asked. */
function shop(
  quoted: Partial<NumberDiscoveryResult> = {},
  changes: Partial<NumberPurchaseContext> = {},
) {
  // No order is present until the first claim, so a refused confirmation leaves exactly {
  // purchases: 0 }.
  const kept: { order?: NumberOrder; purchases: number } = { purchases: 0 };
  const context: NumberPurchaseContext = {
    quote: async (wanted) => (wanted === number ? { ...quote, ...quoted } : undefined),
    async claim(wanted) {
      // The kept order comes back whatever number is wanted. Comparing the numbers is left to
      // purchaseNumber.
      if (kept.order) return { order: kept.order, fresh: false };
      // Check and assignment run with no await between them, so two calls at once can't both get a
      // fresh order.
      kept.order = { id: 'order', number: wanted, status: 'dispatching' };
      return { order: kept.order, fresh: true };
    },
    async purchase() {
      kept.purchases += 1;
      return 'sid';
    },
    // The assignment replaces the kept order and also gives it as the result, so objects handed
    // out earlier stay as they were.
    save: async (order) => (kept.order = order),
    ...changes,
  };
  // The default time equals the quote's expiresAt of 1000, which still counts as valid. The case
  // with 999 is the first that has expired.
  const buy = (confirmation: object = {}, now = 1000) => {
    const { amount, currency } = quote;
    return purchaseNumber(context, { number, amount, currency, ...confirmation }, now);
  };
  return { kept, buy };
}

test('buys once, however often it is asked', async () => {
  const { kept, buy } = shop();
  // Both calls pass the quote check, but only the first claim is fresh. The second returns the
  // claimed order at once, still dispatching, without waiting for the carrier.
  const [first, second] = await Promise.all([buy(), buy()]);
  expect(first).toEqual({ id: 'order', number, status: 'pending', sid: 'sid' });
  expect(second).toMatchObject({ id: 'order', status: 'dispatching' });
  // A later call gets the very object that was saved, since an order that isn't fresh is returned
  // untouched.
  expect(await buy()).toBe(first);
  expect(kept.purchases).toBe(1);
});

const changed = 'The number quote expired or changed. Search again.';

// Each row holds changes to the confirmation, changes to the quote, and the expected status and
// message. An upfront amount in the quote must be confirmed too, so leaving it out counts as a
// changed quote.
test.each([
  [{ currency: undefined }, {}, 400, 'Select a quoted number first.'],
  [{ number: '+14155550199' }, {}, 409, changed],
  [{}, { expiresAt: 999 }, 409, changed],
  [{ amount: '1.00' }, {}, 409, changed],
  [{ currency: 'EUR' }, {}, 409, changed],
  [{}, { upfrontAmount: '5.00' }, 409, changed],
  [
    {},
    { addressRequirements: '' },
    409,
    'This number requires verified local address documents before purchase.',
  ],
  [
    {},
    { capabilities: { voice: true, sms: false } },
    409,
    'Voice and SMS capability were not confirmed for this number. Search again.',
  ],
])('refuses %j for a quote with %j', async (confirmation, quoted, status, message) => {
  const { kept, buy } = shop(quoted);
  await expect(buy(confirmation)).rejects.toMatchObject({ status, message });
  // The refusal comes before the claim, so no order is left behind to block the next attempt.
  expect(kept).toEqual({ purchases: 0 });
});

test('another open order comes first', async () => {
  const { kept, buy } = shop();
  kept.order = { id: 'order', number: '+14155550199', status: 'uncertain' };
  await expect(buy()).rejects.toMatchObject({
    status: 409,
    message: 'Another number order is unconfirmed. Check its status before buying a number.',
  });
});

// A LiveError passes through as it is, without unsent. Any other failure becomes a 503 marked
// unsent.
test.each([
  [new LiveError({ status: 403, message: 'Your plan has one number.' }), 403, undefined],
  [new Error('down'), 503, true],
])('an account that may not buy reaches no carrier', async (failure, status, unsent) => {
  const { kept, buy } = shop({}, { authorize: () => Promise.reject(failure) });
  const refusal = await buy().catch((error: LiveError) => error);
  expect(refusal).toMatchObject({ status });
  expect((refusal as LiveError).unsent).toBe(unsent);
  expect(kept).toMatchObject({
    purchases: 0,
    order: { status: 'failed', admissionRefused: true, error: (refusal as LiveError).message },
  });
});

// A 4xx answer means the carrier refused. 408 is the exception, because a request that timed out
// may still have gone through.
test.each([
  [429, 'failed'],
  [404, 'failed'],
  [408, 'uncertain'],
  [503, 'uncertain'],
  [undefined, 'uncertain'],
])('a carrier that answers %s leaves the order %s', async (status, outcome) => {
  // Rejecting with undefined shows that a failure without any status, or even without an object,
  // is still handled as uncertain.
  const { buy } = shop({}, { purchase: () => Promise.reject(status ? { status } : undefined) });
  expect(await buy()).toMatchObject({ status: outcome, error: expect.any(String) });
});

test('a purchase is open until the service shows it', () => {
  const numbers = positivelyObservedNumberPurchases({
    lines: [
      { number: '+1', status: 'active' },
      { number: '+2', status: 'suspended' },
    ],
    numberAcquisitions: [
      { number: '+3', status: 'failed' },
      { number: '+4', status: 'pending' },
      { number: '+5', status: 'released' },
    ],
  });
  // A failed order counts as observed because only owned and released ones are over. The suspended
  // line and the released order drop out.
  expect([...numbers]).toEqual(['+1', '+3', '+4']);
  expect(() => requireReconciledNumberPurchase('+5', new Set(['+4']))).not.toThrow();
  expect(() => requireReconciledNumberPurchase('+4', new Set(['+4']))).toThrow(
    expect.objectContaining({ _tag: 'NumberPurchaseUnconfirmed', number: '+4' }),
  );
});
