/*
 * Fits the personal phone to the purchase code that personal and shared accounts have in common.
 * One function gives `purchaseNumber` its path, its stores and the two hooks it calls around a
 * request; the other two give `useOrdersInDoubt` its view of the account and a reader that asks
 * the service again. The hooks test `isStillWanted` when they run, not when the object is made, so
 * a change during the request is noticed.
 */
import { isStillWanted, readAfterCommand, type NumberContext } from '../numberContext';
import type { OrderReader } from './numberPurchaseChecks';
import { REVIEW_AGAIN, type PurchaseRoad } from './purchaseNumber';
import { knownNumbers } from './useOrdersInDoubt';
import { withOrder } from './withOrder';

export function personalPurchases(context: NumberContext): PurchaseRoad {
  const { session, workspace, numbers } = context;
  return {
    path: '/v1/numbers/purchase',
    accountId: session.account.id,
    purchases: numbers.purchases,
    deviceIdentity: workspace.workspaceIdentity,
    authorize() {
      // `purchaseNumber` comes here twice, at the start and again from the callback it hands to
      // `send`. A throw either time becomes `NumberPurchaseNotSubmitted`.
      if (!isStillWanted(context)) throw new Error(REVIEW_AGAIN);
      workspace.requireConnection();
    },
    ordered(order) {
      // Leaving here skips only the display and the read: `purchaseNumber` still returns the order
      // to its caller.
      if (!isStillWanted(context)) return;
      workspace.setters.setData((data) => withOrder(data, order));
      readAfterCommand(context);
    },
  };
}

/** What `useOrdersInDoubt` asks of the personal phone. */
export function personalOrders(context: NumberContext) {
  const { session, source, workspace, numbers } = context;
  // Until all three hold there is no lease, and without one `useOrdersInDoubt` lists no order as
  // in doubt.
  const isRead = session.accountHydrated && session.serverAuthorized && source.committed !== null;
  return {
    purchases: numbers.purchases,
    accountId: session.account.id,
    lease: isRead ? source.activation : undefined,
    reader: () => personalReader(context),
    inReach: isRead && workspace.reachable === true && workspace.dataProvenance === 'network',
    data: workspace.visibleData,
  };
}

export function personalReader({ session, source }: NumberContext): OrderReader | undefined {
  const publisher = source.committed?.getPublisher();
  if (!publisher) return undefined;
  return {
    accountId: session.account.id,
    lease: source.activation,
    async read() {
      let known: ReadonlySet<string> | undefined;
      const { result } = publisher.readAfterCommand((workspace) => {
        known = knownNumbers(workspace);
      });
      const outcome = await result;
      // Once the callback has seen a workspace, its numbers count as the answer, whatever the read
      // itself came to. Otherwise `known` stays undefined and the read's own outcome is passed on.
      return { outcome: known ? { _tag: 'Accepted' } : outcome, known };
    },
  };
}
