import type { Account } from '../../account';
import { discoveryDraftOf } from './discovery';
import { linesOf } from './lines';
import { releasedLinesOf } from './lineService';
import { numberOrdersOf } from './numberOrders';
import { transfersNowOf } from './transfers';

/** What the workspace tells of an account's numbers. */
export function numbersOf(account: Account) {
  // First the orders and transfers: what has arrived by now is a line.
  const numberAcquisitions = numberOrdersOf(account);
  const portOrders = transfersNowOf(account);
  const historicalLines = [...releasedLinesOf(account).values()].map(({ id, number, label }) => ({
    id,
    number,
    label,
  }));
  return {
    lines: linesOf(account),
    historicalLines,
    numberAcquisitions,
    portOrders,
    numberDiscoveryDraft: discoveryDraftOf(account),
  };
}
