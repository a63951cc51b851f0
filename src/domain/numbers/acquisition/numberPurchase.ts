import { z } from 'zod';
import { decode } from '../../base/record';
import { LiveError, refused } from '../../calls/liveError';
import type { NumberDiscoveryResult } from './numberDiscoveryResult';
import type { NumberOrder } from './numberOrder';

/** The quotes and orders of one account, and the carrier that sells the numbers. */
export type NumberPurchaseContext = {
  readonly quote: (number: string) => Promise<NumberDiscoveryResult | undefined>;
  /**
   * The account's one open order: `fresh` when this call made it. While an order for another
   * number is unconfirmed, it is that one.
   */
  readonly claim: (number: string) => Promise<{ order: NumberOrder; fresh: boolean }>;
  /** Fails when the account may not buy a number. */
  readonly authorize?: (order: NumberOrder) => Promise<void>;
  /** Gives the carrier's id of the order; a failure may carry an HTTP `status`. */
  readonly purchase: (quote: NumberDiscoveryResult, order: NumberOrder) => Promise<string>;
  readonly save: (order: NumberOrder) => Promise<NumberOrder>;
};

const PurchaseConfirmation = z.object({
  number: z.string(),
  amount: z.string(),
  currency: z.string(),
  upfrontAmount: z.unknown().optional(),
});

/**
 * Buys a quoted number, at most once: only the call that made the order reaches the carrier, and
 * an answer that stays out is never taken for a refusal. Throws `LiveError` when nothing was bought.
 */
export async function purchaseNumber(
  context: NumberPurchaseContext,
  confirmation: unknown,
  now = Date.now(),
): Promise<NumberOrder> {
  const quote = await confirmedQuote(context, confirmation, now);
  const { order, fresh } = await context.claim(quote.number);
  if (order.number !== quote.number) {
    throw refused(
      409,
      'Another number order is unconfirmed. Check its status before buying a number.',
    );
  }
  if (!fresh) return order;
  await admit(context, order);
  return context.save({
    id: order.id,
    number: order.number,
    ...(await carrierOutcome(context, quote, order)),
  });
}

async function confirmedQuote(
  context: NumberPurchaseContext,
  confirmation: unknown,
  now: number,
): Promise<NumberDiscoveryResult> {
  const confirmed = decode(PurchaseConfirmation, confirmation);
  if (!confirmed) throw refused(400, 'Select a quoted number first.');
  const quote = await context.quote(confirmed.number);
  if (
    !quote ||
    quote.expiresAt < now ||
    quote.amount !== confirmed.amount ||
    quote.currency !== confirmed.currency ||
    (quote.upfrontAmount !== undefined && quote.upfrontAmount !== confirmed.upfrontAmount)
  ) {
    throw refused(409, 'The number quote expired or changed. Search again.');
  }
  if (quote.addressRequirements !== 'none') {
    throw refused(409, 'This number requires verified local address documents before purchase.');
  }
  if (!quote.capabilities.voice || !quote.capabilities.sms) {
    throw refused(
      409,
      'Voice and SMS capability were not confirmed for this number. Search again.',
    );
  }
  return quote;
}

async function admit({ authorize, save }: NumberPurchaseContext, order: NumberOrder) {
  try {
    await authorize?.(order);
  } catch (error) {
    const refusal =
      error instanceof LiveError
        ? error
        : new LiveError({
            status: 503,
            message: 'Account usage checks are unavailable. No number was bought.',
            unsent: true,
          });
    await save({ ...order, status: 'failed', admissionRefused: true, error: refusal.message });
    throw refusal;
  }
}

async function carrierOutcome(
  { purchase }: NumberPurchaseContext,
  quote: NumberDiscoveryResult,
  order: NumberOrder,
): Promise<Pick<NumberOrder, 'status' | 'sid' | 'error'>> {
  try {
    return { status: 'pending', sid: await purchase(quote, order) };
  } catch (error) {
    const { status } = Object(error) as { status?: unknown };
    const rejected = typeof status === 'number' && status >= 400 && status < 500 && status !== 408;
    return rejected
      ? { status: 'failed', error: 'The carrier rejected this number purchase.' }
      : {
          status: 'uncertain',
          error:
            'The carrier outcome is uncertain. Check your numbers before taking further action.',
        };
  }
}
