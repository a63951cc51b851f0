import {
  cellSetupProgress,
  isOwnLine,
  type VerifiedCellularDestination,
  type WorkspaceLine,
} from '@/domain';
import type { ForwardParams } from '../forwardingPages';
import { useForwardingHere, useSentTo } from '../progress/useCurrentForwarding';

export type CellForwarding = ReturnType<typeof useCellForwarding>;

/** Where the owner's cell sends its calls by now, and the pages that change it. */
export function useCellForwarding(
  cell: VerifiedCellularDestination | undefined,
  lines: readonly WorkspaceLine[],
) {
  const sentTo = useSentTo(cell?.number);
  // To a line of another account, or to one that was given up.
  const away = sentTo && !lines.some(({ id }) => id === sentTo.id) ? sentTo : undefined;
  // Its carrier goes on forwarding there, though the number was taken off the line's list.
  const sentHere = sentTo && !sentTo.off && !away ? sentTo.id : undefined;
  const here = useForwardingHere(lines);
  const { lineId = sentHere, forwarding } = cellSetupProgress(cell ?? null, here);
  const params: ForwardParams = { number: cell?.number ?? '', account: 'personal', lineId };
  const moved = cell && isOwnLine(lines, cell.number);
  const state = moved ? ('moved' as const) : forwarding === 'untested' ? unheard() : forwarding;

  function unheard(): 'away' | 'none' | 'ended' | 'untested' {
    if (away && !away.off) return 'away';
    if (!lineId) return 'none';
    // The code to end it was dialed, and nothing tells yet whether the carrier took it.
    return sentTo?.off ? 'ended' : 'untested';
  }

  return {
    state,
    /** The number that the calls go to, which is none of the lines. */
    sentTo: away?.number,
    params,
    // Nothing here tells whether calls that went away have ended, so the code can be dialed again.
    canTurnOff: state === 'none' ? away !== undefined : state !== 'moved' && state !== 'off',
  };
}
