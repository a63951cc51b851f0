import { requestSchema } from '@/api';
import { dropSentPurchase, keepSentPurchase } from '@/data';
import {
  isUnconfirmedNumberOrder,
  NumberOrder,
  requireReconciledNumberPurchase,
  type NumberDiscoveryResult,
} from '@/domain';
import {
  isStillWanted,
  readAfterCommand,
  type NumberContext,
  type StillCurrent,
} from '../numberContext';
import { authorizeNumberPurchase, outcomeUnknown } from './purchaseFailures';
import { quoteDeadline } from './quoteDeadline';

/** Orders a quoted number. One whose outcome stays unknown can't be ordered again until it is known. */
export async function purchaseNumber(
  context: NumberContext,
  quote: NumberDiscoveryResult,
  label: string,
  stillCurrent?: StillCurrent,
): Promise<NumberOrder> {
  const { purchases } = context.numbers;
  const accountId = context.session.account.id;

  function authorize() {
    authorizeNumberPurchase(() => {
      if (!isStillWanted(context, stillCurrent)) {
        throw new Error('Review this number again in the current workspace.');
      }
      context.workspace.requireConnection();
    });
    requireReconciledNumberPurchase(quote.number, purchases.unknownNumbers(accountId));
  }

  authorize();
  const { workspaceIdentity } = context.workspace;
  const { number } = quote;
  // An app that ends before the answer must know at its next start that a number may be coming.
  const note = keepSentPurchase(workspaceIdentity, { number, expiresAt: quoteDeadline(quote) });
  await note.catch(() => {});
  let sent = false;
  let inDoubt = false;
  try {
    const order = await sendNumberPurchase('/v1/numbers/purchase', quote, label, () => {
      authorize();
      sent = true;
    });
    // Also when its page has gone: the number is bought.
    if (isStillWanted(context)) {
      showOrder(context, order);
      readAfterCommand(context);
    }
    return order;
  } catch (failure) {
    inDoubt = sent && outcomeUnknown(failure);
    if (inDoubt) {
      purchases.remember(accountId, number);
      publishChecks(context);
    }
    throw failure;
  } finally {
    if (!inDoubt) await dropSentPurchase(workspaceIdentity, number).catch(() => {});
  }
}

/** Confirms the price that the owner saw. An answer that is no order fails like one that was lost. */
export function sendNumberPurchase(
  path: string,
  { number, amount, upfrontAmount, currency }: NumberDiscoveryResult,
  label: string,
  beforeDispatch: () => void,
): Promise<NumberOrder> {
  const body = { number, amount, upfrontAmount, currency, label };
  return requestSchema(path, NumberOrder, body, undefined, beforeDispatch);
}

export function checkNumberPurchaseStatus(context: NumberContext, number: string) {
  const { source, numbers } = context;
  const host = { isCurrent: source.isCurrent, publish: () => publishChecks(context) };
  return numbers.purchases.check(host, source.committed, number);
}

function publishChecks({ numbers, source, session }: NumberContext): void {
  numbers.purchases.publish(source.current(), session.currentAccountId.current);
}

/** The order stands in the workspace at once; the next read brings the service's own entry. */
function showOrder({ workspace }: NumberContext, order: NumberOrder): void {
  const { id, number, status, error, label } = order;
  const isOpen = isUnconfirmedNumberOrder(order) || status === 'failed';
  const open = { id, number, status, ...(error && { error }), ...(label && { label }) };
  workspace.setters.setData((data) => {
    const others = (data.numberAcquisitions ?? []).filter((other) => other.number !== number);
    return { ...data, numberAcquisitions: isOpen ? [...others, open] : others };
  });
}
