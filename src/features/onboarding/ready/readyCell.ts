/*
 * Works out how far the owner's own number has come, from the setup's choices, the workspace's
 * lines and its transfers. readyChoices can first fill in a number and path that the setup lacks;
 * readyCell then follows the path to a forwarding state or a move state. linelessReady turns that
 * state into what the last step shows when there is no line. All of it is pure: the result depends
 * on the arguments alone, and undefined means that there is nothing to tell about the number.
 */
import {
  cellSetupProgress,
  isOwnLine,
  unresolvedPort,
  type PortOrder,
  type WorkspaceLine,
} from '@/domain';
import { portFor } from '../move/moveWording';
import type { SetupChoices } from '../progress/progressRecord';
import { sameNumber } from '../steps/setupNumbers';

/**
 * Four transfer statuses fold into "moving", the one move kind that carries a date. `satisfies`
 * makes a new status in the domain a type error here until it gets a kind, while `as const` keeps
 * the exact strings for MoveKind.
 */
const moveKinds = {
  draft: 'move-details',
  creating: 'moving',
  'in-process': 'moving',
  submitted: 'moving',
  'foc-date-confirmed': 'moving',
  exception: 'move-attention',
  'cancel-pending': 'move-canceling',
  cancelled: 'move-canceled',
  failed: 'move-failed',
  ported: 'moved',
} as const satisfies Record<PortOrder['status'], string>;

type MoveKind = (typeof moveKinds)[PortOrder['status']];

/** How far the forwarding or the move of the owner's own number has come. */
export type CellState =
  | { kind: 'forwarding'; condition?: 'every' | 'missed' }
  | { kind: 'moving'; focAt?: string }
  | { kind: (typeof unfinishedForwarding)[number] }
  | { kind: 'move-not-started' | Exclude<MoveKind, 'moving'> };

/**
 * This list feeds both the CellState type and the check in forwardingUnfinished, so a kind added
 * here reaches both. It then needs a sentence in cellLines as well, or cellLine no longer
 * type-checks.
 */
const unfinishedForwarding = [
  'not-forwarding',
  'forwarding-untested',
  'forwarding-attention',
  'forwarding-off',
] as const;

type ForwardedLine = Pick<
  WorkspaceLine,
  'id' | 'number' | 'voice' | 'inbound' | 'redirectedNumbers'
>;

/**
 * Shared with the heading for a ready number, so that both ways of finishing the setup read the
 * same.
 */
export const setUpTitle = 'You’re set up';

/** Calls that the owner misses may still end in their carrier's voicemail. */
export const forwardingUnfinished = (state: CellState | undefined) =>
  unfinishedForwarding.some((kind) => kind === state?.kind);

export function readyCell(
  { cell, path }: SetupChoices,
  lines: readonly ForwardedLine[],
  ports: readonly PortOrder[],
): CellState | undefined {
  if (!cell) return undefined;
  if (path === 'forward') {
    // A number that is already one of the workspace's lines has nothing left to forward, so this
    // is asked before any forwarding entry is looked at.
    return isOwnLine(lines, cell) ? { kind: 'moved' } : forwardingState(cell, lines);
  }
  return path === 'move' ? moveState(portFor(ports, cell)) : undefined;
}

function forwardingState(cell: string, lines: readonly ForwardedLine[]): CellState {
  // The entries are gathered from all lines, because the number may be forwarded to more than one
  // of them. sameNumber compares digits alone, so spacing and punctuation don't matter.
  const entries = lines
    .flatMap(({ redirectedNumbers = [] }) => redirectedNumbers)
    .filter(({ number }) => sameNumber(number, cell));
  if (entries.length === 0) return { kind: 'not-forwarding' };
  const { forwarding } = cellSetupProgress({ number: cell, verifiedAt: 0 }, lines);
  // Anything short of working ends here, before the forward types are read: "untested" becomes
  // "forwarding-untested". The return type holds the joined string to the known kinds.
  if (forwarding !== 'works') return { kind: `forwarding-${forwarding}` };
  const types = entries.flatMap(({ forwardTypes }) => forwardTypes);
  if (types.includes('unconditional')) return { kind: 'forwarding', condition: 'every' };
  // Reached when no entry forwards unconditionally. Types ["busy"] give "missed"; an empty list
  // leaves the condition undefined, which cellLine words as texts still arriving in Messages.
  const missed = types.some((type) => ['no-answer', 'busy', 'unavailable'].includes(type));
  return { kind: 'forwarding', condition: missed ? 'missed' : undefined };
}

function moveState(port: PortOrder | undefined): CellState {
  if (!port) return { kind: 'move-not-started' };
  const kind = moveKinds[port.status];
  return kind === 'moving' ? { kind, focAt: port.focAt } : { kind };
}

/** Where the setup doesn't know the owner's number, a transfer under way is taken for its move. */
export function readyChoices(choices: SetupChoices, ports: readonly PortOrder[]): SetupChoices {
  if (choices.cell && choices.path) return choices;
  // The search runs from the end, so of several open transfers the last in the list wins. A
  // released one is passed over whatever its status.
  const open = ports.findLast((port) => port.releasedAt === undefined && unresolvedPort(port));
  return open ? { ...choices, cell: open.number, path: 'move' } : choices;
}

/**
 * Kinds that let the setup count as done without a line. With any other, such as "move-canceled"
 * or "forwarding-off", the card still shows, but the title is left out and picking a number is
 * offered.
 */
const underWay: readonly CellState['kind'][] = [
  'forwarding',
  'move-details',
  'moving',
  'move-attention',
  'moved',
];

/** What the last step shows an account that has no number of ours. */
export function linelessReady(state: CellState | undefined): {
  title?: string;
  cellCard: boolean;
  pick: boolean;
} {
  if (!state) return { cellCard: false, pick: true };
  return underWay.includes(state.kind)
    ? { title: setUpTitle, cellCard: true, pick: false }
    : { cellCard: true, pick: true };
}
