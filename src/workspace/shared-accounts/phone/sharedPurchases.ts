/*
 * Fits the selected shared account to what number buying needs: a way to place an order, and a
 * reader that later finds out which numbers the account really has. A new order goes into the held
 * workspace at once and a refresh follows it. The reader takes the longer way: it reads the
 * workspace, then the overview, and joins both into the known numbers.
 */
import type { WorkspaceReadOutcome } from '@/data';
import { knownNumbers, withOrder, type OrderReader, type PurchaseRoad } from '../../numbers';
import type { SharedPhoneContext } from '../sharedPhoneContext';
import type { SharedReadOutcome } from '../source/sharedWorkspaceSource';
import { commandRoad } from './commandRoad';

export function sharedPurchases(context: SharedPhoneContext): PurchaseRoad {
  const { groupId = '', personal, purchases, source } = context;
  const road = commandRoad(context);
  return {
    path: road.path('/v1/numbers/purchase'),
    accountId: groupId,
    purchases,
    deviceIdentity: personal.workspaceIdentity,
    authorize: source.assertSelected,
    ordered(order) {
      // Put in before the refresh starts, so the order doesn't have to wait for that read. The
      // refresh isn't awaited, and `ordered` returns at once.
      source.change((workspace) => withOrder(workspace, order));
      void road.refresh();
    },
  };
}

/** What `useOrdersInDoubt` asks of the selected shared account. */
export function sharedOrders(context: SharedPhoneContext) {
  const { groupId = '', purchases, source, data, groups } = context;
  return {
    purchases,
    accountId: groupId,
    lease: source.lease,
    reader: () => sharedReader(context),
    inReach: source.workspace !== null && source.error === null,
    data,
    unused: groups.overview?.lines,
  };
}

export function sharedReader({
  groupId,
  source,
  groups,
}: SharedPhoneContext): OrderReader | undefined {
  const { lease } = source;
  // Gives no reader, rather than one that fails, while no account is selected or no lease is held.
  if (!groupId || !lease) return undefined;
  return {
    accountId: groupId,
    lease,
    async read() {
      const outcome = readOutcome(await source.read());
      if (outcome._tag !== 'Accepted') return { outcome };
      // Only the overview lists a number that nobody uses yet. Read before the orders, it could miss
      // one that has just arrived.
      const overview = await groups.refresh();
      // Taken after both awaits, so it includes whatever the source accepted while the overview
      // was loading.
      const workspace = source.latest();
      if (!overview || !workspace) return { outcome: { _tag: 'Failed', cause: null } };
      return { outcome, known: knownNumbers(workspace, overview.lines) };
    },
  };
}

function readOutcome(read: SharedReadOutcome): WorkspaceReadOutcome {
  if (read._tag === 'Unavailable' || read._tag === 'Mismatched') return { _tag: 'Disposed' };
  return read;
}
