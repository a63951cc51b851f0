import { isUnconfirmedNumberOrder, type WorkspaceSnapshot } from '@/domain';
import { pause } from '@/platform/pause';

/** What else the workspace brings, a new text say, waits no longer for the overview. */
const PATIENCE_MS = 2000;

/**
 * A number that has arrived is nobody's line yet: only the account's overview lists it. Until that
 * has been read its order stays, or who sees neither buys another.
 */
export async function keepUnshownOrders(
  answer: WorkspaceSnapshot,
  last: WorkspaceSnapshot | null,
  refreshOverview: () => Promise<unknown>,
): Promise<WorkspaceSnapshot> {
  const { lines, numberAcquisitions: orders = [] } = answer;
  const shown = new Set([...lines, ...orders].map(({ number }) => number));
  const unshown = (last?.numberAcquisitions ?? []).filter(
    (order) => isUnconfirmedNumberOrder(order) && !shown.has(order.number),
  );
  if (unshown.length === 0) return answer;
  if (await Promise.race([refreshOverview(), pause(PATIENCE_MS)])) return answer;
  return { ...answer, numberAcquisitions: [...orders, ...unshown] };
}
