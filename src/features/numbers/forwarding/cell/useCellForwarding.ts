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
  const sentTo = useSentTo(cell?.number);
  const sentAway = useSentAway(cell?.number, lines);
  // Its carrier goes on forwarding there, though the number was taken off the line's list.
  const sentHere = sentTo && !sentTo.off && !sentAway ? sentTo.id : undefined;
  const here = useForwardingHere(lines);
  const { lineId = sentHere, forwarding } = cellSetupProgress(cell ?? null, here);
  const params: ForwardParams = { number: cell?.number ?? '', account: 'personal', lineId };
  const moved = cell && isOwnLine(lines, cell.number);
  const elsewhere = sentAway ? ('away' as const) : ('none' as const);
  // The code to end it was dialed, and nothing tells yet whether the carrier took it.
  const ended = sentTo?.off && forwarding === 'untested';
  const known = ended ? ('ended' as const) : forwarding;
  const state = moved ? ('moved' as const) : lineId ? known : elsewhere;
  return {
    state,
    /** The number that the calls go to, which is none of the lines. */
    sentTo: sentAway?.number,
    params,
    canTurnOff: state !== 'moved' && state !== 'none' && state !== 'off',
  };
}
