/*
 * Reduces the forwarding records on the owner's lines to one state for the cell. Lines that can't
 * take calls are dropped first, then currentForwarding narrows the rest with the time of the
 * proof, each matching entry is rated, and one line is picked to speak for the cell.
 */
import { currentForwarding } from '../lines/currentForwarding';
import type { OwnedLine } from '../lines/ownedLine';
import {
  forwardingTurnedOffAt,
  lastSuccessAt,
  type RedirectedNumber,
} from '../lines/redirectedNumber';
import { testMissed } from '../lines/redirectTestView';
import type { VerifiedCellularDestination } from './cellularForwarding';

type CellForwarding = 'untested' | 'works' | 'attention' | 'off';

export type CellSetupProgress = {
  readonly verified: boolean;
  readonly redirected: boolean;
  /** Whether calls that the cell forwards reach one of the owner's lines. */
  readonly forwarding: CellForwarding;
  readonly lineId?: string;
};

type ProvenCell = Pick<VerifiedCellularDestination, 'number' | 'verifiedAt' | 'revokedAt'>;
type ForwardedLine = OwnedLine & { readonly redirectedNumbers?: readonly RedirectedNumber[] };

/** How far the owner's cell is set up. What happened before it was verified doesn't count. */
export function cellSetupProgress(
  cell: ProvenCell | null,
  lines: readonly ForwardedLine[],
): CellSetupProgress {
  // A revoked proof counts the same as no cell, whatever the lines show.
  if (!cell || cell.revokedAt !== undefined) {
    return { verified: false, redirected: false, forwarding: 'untested' };
  }
  const { number, verifiedAt } = cell;
  const taking = lines.filter(({ voice, inbound }) => voice && inbound);
  const forwarded = currentForwarding(taking, () => verifiedAt).flatMap((line) => {
    const entry = line.redirectedNumbers?.find((other) => other.number === number);
    if (!entry) return [];
    return [{ lineId: line.id, forwarding: forwardingOf(entry), workedAt: lastSuccessAt(entry) }];
  });
  // A carrier forwards to one line at a time: where two have worked, to the later one.
  const [latest] = forwarded
    .filter(({ forwarding }) => forwarding === 'works')
    .sort((one, other) => other.workedAt - one.workedAt);
  // Without a working line, one that was turned off speaks before an untested or failing one;
  // otherwise the first with an entry for this number does. With no such entry, best is undefined
  // and the result carries no lineId.
  const best = latest ?? forwarded.find(({ forwarding }) => forwarding === 'off') ?? forwarded[0];
  const forwarding = best?.forwarding ?? 'untested';
  return {
    verified: true,
    redirected: forwarding === 'works',
    forwarding,
    ...(best && { lineId: best.lineId }),
  };
}

function forwardingOf(entry: RedirectedNumber): CellForwarding {
  if (forwardingTurnedOffAt(entry) !== undefined) return 'off';
  // A test that settles nothing, such as an interrupted one, falls back on the last success; a
  // time of zero leaves the entry untested.
  return testedForwarding(entry) ?? (lastSuccessAt(entry) > 0 ? 'works' : 'untested');
}

function testedForwarding({ test }: RedirectedNumber): 'works' | 'attention' | undefined {
  if (!test || test.purpose === 'off-check') return undefined;
  const { status, reason } = test;
  // The reason matters as well as the status, since a test can end as 'working' with
  // 'other-condition' and still need attention.
  if (testMissed(test) || reason === 'other-condition') return 'attention';
  return status === 'working' ? 'works' : undefined;
}
