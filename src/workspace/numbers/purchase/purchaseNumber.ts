import { requestSchema } from '@/api';
import { sentPurchases } from '@/data';
import { NumberOrder, requireReconciledNumberPurchase, type NumberDiscoveryResult } from '@/domain';
import type { StillCurrent } from '../numberContext';
import type { NumberPurchaseChecks } from './numberPurchaseChecks';
import { authorizeNumberPurchase, outcomeUnknown } from './purchaseFailures';

/** The app gives a request up after 55 s, and so does whatever lies between it and the service. */
const LONGEST_WAY_MS = 60_000;

/** How a purchase reaches an account, Personal or shared. */
export type PurchaseRoad = {
  path: string;
  accountId: string;
  purchases: NumberPurchaseChecks;
  /** Names the device's store of whoever is signed in. */
  deviceIdentity: string;
  /** Refuses for an account that is not shown, or can't be reached. */
  authorize(): void;
  /** Shows the order, also when its page has gone: the number is bought. */
  ordered(order: NumberOrder): void;
};

/** Orders a quoted number. While the outcome of one is unknown, no other can be ordered. */
export async function purchaseNumber(
  road: PurchaseRoad,
  quote: NumberDiscoveryResult,
  label: string,
  stillCurrent: StillCurrent = () => true,
): Promise<NumberOrder> {
  const { purchases, accountId, deviceIdentity } = road;

  function authorize() {
    authorizeNumberPurchase(() => {
      if (!stillCurrent()) throw new Error(REVIEW_AGAIN);
      road.authorize();
    });
    const unknown = purchases.unknownNumbers(accountId);
    for (const number of unknown) requireReconciledNumberPurchase(number, unknown);
  }

  authorize();
  const { number } = quote;
  const order = { accountId, number, until: Date.now() + LONGEST_WAY_MS };
  // An app that ends before the answer must know at its next start that a number may be coming.
  await sentPurchases.keep(deviceIdentity, order).catch(() => {});
  let sent = false;
  let inDoubt = false;
  try {
    const answer = await send(road.path, quote, label, () => {
      authorize();
      sent = true;
      purchases.forgetMissing(accountId);
    });
    road.ordered(answer);
    return answer;
  } catch (failure) {
    inDoubt = sent && outcomeUnknown(failure);
    // While the app is away it gives no request up: this one may have left the phone only now.
    if (Date.now() > order.until) order.until = Date.now() + LONGEST_WAY_MS;
    if (inDoubt) purchases.remember(accountId, order);
    throw failure;
  } finally {
    await sentPurchases[inDoubt ? 'keep' : 'drop'](deviceIdentity, order).catch(() => {});
  }
}

export const REVIEW_AGAIN = 'Review this number again in the current workspace.';

/** Confirms the price that the owner saw. An answer that is no order fails like one that was lost. */
function send(
  path: string,
  { number, amount, upfrontAmount, currency }: NumberDiscoveryResult,
  label: string,
  beforeDispatch: () => void,
): Promise<NumberOrder> {
  const body = { number, amount, upfrontAmount, currency, label };
  return requestSchema(path, NumberOrder, body, undefined, beforeDispatch);
}
