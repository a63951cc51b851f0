import { z } from 'zod';
import { taggedError } from '../../base/taggedError';

/** The purchase of one number, from the moment it was claimed. */
export const NumberOrder = z.object({
  id: z.string(),
  number: z.string(),
  /**
   * "pending": the carrier took the order. "uncertain": whether it did isn't known. Once the number
   * is owned or released, the order is over.
   */
  status: z.enum(['dispatching', 'pending', 'uncertain', 'failed', 'owned', 'released']),
  /** The carrier's id of the order. */
  sid: z.string().optional(),
  /** One sentence for people. */
  error: z.string().optional(),
  /** The account may not buy a number. */
  admissionRefused: z.literal(true).optional(),
  label: z.string().optional(),
});
export type NumberOrder = z.infer<typeof NumberOrder>;

/** An order that failed stands until the next one. */
export function numberOrderIsOver(status: string): boolean {
  return status === 'owned' || status === 'released';
}

/**
 * Whether it is still open what becomes of an order. One in a status that this app doesn't know yet
 * counts as open: taken for none, it would be followed by a second purchase.
 */
export function isUnconfirmedNumberOrder({ status }: { readonly status: string }): boolean {
  return status !== 'failed' && !numberOrderIsOver(status);
}

export class NumberPurchaseUnconfirmed extends taggedError('NumberPurchaseUnconfirmed')<{
  number: string;
  message: string;
}> {}

/** Throws `NumberPurchaseUnconfirmed` while it isn't known what became of an earlier purchase. */
export function requireReconciledNumberPurchase(
  number: string,
  unknownOutcomes: ReadonlySet<string>,
): void {
  if (!unknownOutcomes.has(number)) return;
  throw new NumberPurchaseUnconfirmed({
    number,
    message: 'This order is unconfirmed. Check its status before taking further action.',
  });
}

/** The numbers whose purchase the service knows of, so that nothing about it is left open. */
export function positivelyObservedNumberPurchases(workspace: {
  readonly lines: readonly { readonly number: string; readonly status?: string }[];
  readonly numberAcquisitions?: readonly { readonly number: string; readonly status: string }[];
}): Set<string> {
  const orders = workspace.numberAcquisitions ?? [];
  return new Set([
    ...workspace.lines.filter(({ status }) => status === 'active').map(({ number }) => number),
    ...orders.filter(({ status }) => !numberOrderIsOver(status)).map(({ number }) => number),
  ]);
}
