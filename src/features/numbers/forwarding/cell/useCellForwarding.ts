import {
  cellSetupProgress,
  isOwnLine,
  type VerifiedCellularDestination,
  type WorkspaceLine,
} from '@/domain';
import type { ForwardParams } from '../forwardingPages';
import { useForwardingHere, useSentAway, useSentTo } from '../progress/useCurrentForwarding';

export type CellForwarding = ReturnType<typeof useCellForwarding>;

/** Where the owner's cell sends its calls by now, and the pages that change it. */
export function useCellForwarding(
  cell: VerifiedCellularDestination | undefined,
  lines: readonly WorkspaceLine[],
) {
  const { lineId, forwarding } = cellSetupProgress(cell ?? null, useForwardingHere(lines));
  const sentAway = useSentAway(cell?.number, lines);
  const ended = useSentTo(cell?.number)?.off;
  const params: ForwardParams = { number: cell?.number ?? '', account: 'personal', lineId };
  const moved = cell && isOwnLine(lines, cell.number);
  const elsewhere = sentAway ? ('away' as const) : ('none' as const);
  // The code to end it was dialed, and nothing tells yet whether the carrier took it.
  const here = ended && forwarding === 'untested' ? ('ended' as const) : forwarding;
  const state = moved ? ('moved' as const) : lineId ? here : elsewhere;
  return {
    state,
    /** The number that the calls go to, which is none of the lines. */
    sentTo: sentAway?.number,
    params,
    canTurnOff: state !== 'moved' && state !== 'none' && state !== 'off',
  };
}
