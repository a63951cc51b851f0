import type { WorkspaceReadOutcome } from '@/data';
import { createStore } from '@/state';

/** A purchase that left the device and whose outcome never came back. */
export type NumberPurchaseCheck = {
  number: string;
  checking: boolean;
  message: string;
  /** It never arrived, so this number or another can be bought again. */
  missing?: true;
};

/** Reads the account that a number was bought for, Personal or shared. */
export type OrderReader = {
  accountId: string;
  /** Compared by identity: another one reads under another right. */
  lease: { isCurrent(): boolean };
  /** Also gives the numbers that are seen to be ordered or owned, if the read brought them. */
  read(): Promise<{ outcome: WorkspaceReadOutcome; known?: ReadonlySet<string> }>;
};

type Order = {
  number: string;
  /** Until then the purchase may still arrive. */
  until: number;
  missing?: true;
  check?: Check;
};

/** One look for an order. It runs until it has its outcome. */
type Check = {
  lease: OrderReader['lease'];
  running?: Promise<WorkspaceReadOutcome>;
  outcome?: WorkspaceReadOutcome['_tag'];
};

type Orders = Readonly<Record<string, readonly Order[] | undefined>>;

const SHORTEST_WAIT_MS = 5000;

const NEVER_ARRIVED = 'This number was not ordered. You can choose a number again.';

const outcomeMessages: Partial<Record<WorkspaceReadOutcome['_tag'], string>> = {
  Accepted: 'Order status is still unconfirmed. Check again later.',
  Failed: 'Could not check the order. Check again.',
};

const none: readonly Order[] = [];

export type NumberPurchaseChecks = ReturnType<typeof createNumberPurchaseChecks>;

/** The orders in doubt of every account that the signed-in person can show. */
export function createNumberPurchaseChecks() {
  const store = createStore<Orders>({});
  const ordersOf = (accountId: string) => store.get()[accountId] ?? none;
  const find = (accountId: string, number: string) =>
    ordersOf(accountId).find((order) => order.number === number);

  function keepOnly(accountId: string, isKept: (order: Order) => boolean): void {
    const orders = ordersOf(accountId);
    const kept = orders.filter(isKept);
    if (kept.length < orders.length) store.set((all) => ({ ...all, [accountId]: kept }));
  }

  /** An order keeps its place in the list. */
  function put(accountId: string, order: Order): void {
    const orders = ordersOf(accountId);
    const next = find(accountId, order.number)
      ? orders.map((other) => (other.number === order.number ? order : other))
      : [...orders, order];
    store.set((all) => ({ ...all, [accountId]: next }));
  }

  /** An order that a read doesn't show may still be on its way, but not for ever. */
  async function look(reader: OrderReader, number: string, isCurrent: () => boolean) {
    const { accountId, lease } = reader;
    const begun = Date.now();
    const { outcome, known } = await reader.read();
    const order = find(accountId, number);
    const stands: WorkspaceReadOutcome = lease.isCurrent() ? outcome : { _tag: 'Disposed' };
    if (!order || !isCurrent()) return stands;
    if (lease.isCurrent() && known?.has(number)) {
      keepOnly(accountId, (other) => other !== order);
    } else if (stands._tag === 'Accepted' && begun > order.until) {
      put(accountId, { ...order, missing: true, check: undefined });
    } else {
      put(accountId, { ...order, check: { lease, outcome: stands._tag } });
    }
    return stands;
  }

  return {
    store,

    check(reader: OrderReader | undefined, number: string): Promise<WorkspaceReadOutcome> {
      if (!reader?.lease.isCurrent()) return Promise.resolve({ _tag: 'Disposed' });
      const { accountId, lease } = reader;
      const order = find(accountId, number);
      if (!order) return Promise.resolve({ _tag: 'Superseded' });
      if (order.check?.lease === lease && order.check.running) return order.check.running;
      const check: Check = { lease };
      check.running = look(reader, number, () => find(accountId, number)?.check === check);
      put(accountId, { ...order, check });
      return check.running;
    },

    unknownNumbers: (accountId: string): ReadonlySet<string> =>
      new Set(
        ordersOf(accountId)
          .filter(({ missing }) => !missing)
          .map(({ number }) => number),
      ),

    /** Checks of an earlier purchase of the number stop counting. */
    remember: (accountId: string, { number, until }: Pick<Order, 'number' | 'until'>) =>
      put(accountId, { number, until }),

    /** The account shows these numbers as ordered or owned, so nothing about them is in doubt. */
    settle: (accountId: string, known: ReadonlySet<string>) =>
      keepOnly(accountId, ({ number }) => !known.has(number)),

    /** Another purchase is begun: those that never arrived are no news any more. */
    forgetMissing: (accountId: string) => keepOnly(accountId, ({ missing }) => !missing),
  };
}

/** How long to wait before looking again: one that a read doesn't show can be on its way until then. */
export function nextLookIn(orders: readonly Order[] = none): number | undefined {
  const waits = orders
    .filter(({ missing }) => !missing)
    .map(({ until, check }) => (check?.outcome === 'Accepted' ? until - Date.now() : 0));
  return waits.length > 0 ? Math.max(SHORTEST_WAIT_MS, Math.min(...waits)) : undefined;
}

/** While there is one, its account is offered no other number. */
export const anyOrderInDoubt = (checks: readonly NumberPurchaseCheck[]): boolean =>
  checks.some(({ missing }) => !missing);

/** An account's orders in doubt, as the screens that read it under this lease show them. */
export function purchaseChecks(
  orders: readonly Order[] | undefined,
  lease: OrderReader['lease'] | undefined,
): readonly NumberPurchaseCheck[] {
  return (orders ?? none).map(({ number, missing, check }) => {
    if (missing) return { number, checking: false, message: NEVER_ARRIVED, missing };
    const last = check?.lease === lease ? check : undefined;
    const message = last?.outcome && outcomeMessages[last.outcome];
    return {
      number,
      checking: last?.running !== undefined,
      message: message ?? 'Order status is unconfirmed.',
    };
  });
}
