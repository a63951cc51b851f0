/*
 * Holds the wording of the last setup step, as pure functions from states to text. The state of
 * the ordered number picks the heading, caption and detail, while the CellState from readyCell
 * picks the line about the owner's own number. The two meet in readyHeading, where unfinished
 * forwarding tones down the heading of a ready number. Tables keyed by state hold the fixed
 * sentences, and the functions handle the cases that need more than the state.
 */
import type { NumberState, ReadyNumber } from '../steps/readyNumber';
import { forwardingUnfinished, setUpTitle, type CellState } from './readyCell';

const readyHeadings: Record<NumberState, { title: string; subtitle?: string }> = {
  activating: {
    title: 'Setting up your number',
    subtitle: "It takes a moment. Here's where your calls will go.",
  },
  ready: { title: setUpTitle },
  failed: {
    title: "We couldn't activate your number",
    subtitle: 'Nothing is charged during beta. You can pick another number.',
  },
  uncertain: {
    title: "We couldn't confirm your order",
    subtitle: 'It may still go through. Check its status before ordering again.',
  },
};

/** The line alone doesn't make an owner set up whose calls were to be forwarded to it. */
export const readyHeading = (number: NumberState, cell: CellState | undefined) =>
  number === 'ready' && forwardingUnfinished(cell)
    ? { title: 'Your Zandle line is ready' }
    : readyHeadings[number];

/**
 * The fallback texts of numberDetail, used when neither a texts-only line, blocked ringing nor a
 * check message has something more exact to say.
 */
const numberDetails: Record<NumberState, string> = {
  activating: "Activating · Updates here when it's ready",
  ready: 'Calls ring on this phone',
  failed: "Couldn't activate this number",
  uncertain: 'Activation needs checking',
};

export const isTroubled = (state: NumberState) => state === 'failed' || state === 'uncertain';

export function numberCaption({ state, label }: ReadyNumber): string {
  if (!isTroubled(state)) return 'Your Zandle line';
  // The label is trimmed for the test and for the text: " Personal " gives "Ordered · Personal",
  // and a label of spaces gives plain "Ordered".
  return label.trim() ? `Ordered · ${label.trim()}` : 'Ordered';
}

/** `canRing` is unknown until calling has started on this phone. */
export function numberDetail(
  { state, calls }: ReadyNumber,
  checkMessage?: string,
  canRing?: boolean,
): string {
  // This comes before the question of ringing, since a line without calls has no use for the
  // advice about notifications.
  if (state === 'ready' && !calls) return 'Texts arrive in this app over Wi-Fi or data';
  // Compared with false on purpose: while `canRing` is still undefined, the owner isn't told to
  // change a setting that may be fine.
  if (state === 'ready' && canRing === false) return 'Allow notifications so calls can ring';
  return checkMessage ?? numberDetails[state];
}

const forwardingLines = { every: 'Forwards every call', missed: 'Forwards calls you miss' };

/**
 * Sentences for the kinds that carry no data of their own. The other three, "forwarding", "moving"
 * and "move-canceled", are built in cellLine. A new CellState kind with neither an entry here nor
 * a case there is a type error in the default branch.
 */
const cellLines = {
  'not-forwarding': 'Forwarding isn’t on yet. Finish it in Settings › Cell number.',
  'forwarding-untested': 'Forwarding isn’t tested yet. Finish it in Settings › Cell number.',
  'forwarding-attention': 'Forwarding needs attention. Fix it in Settings › Cell number.',
  'forwarding-off': 'Forwarding is off. Set it up again in Settings › Cell number.',
  'move-not-started': 'Move not started. Finish it in Your numbers.',
  'move-details': 'Move needs your carrier details',
  'move-attention': 'Move needs attention. Fix it in Your numbers.',
  'move-canceling': 'Canceling your move…',
  'move-failed': 'We couldn’t start your move. Try again in Your numbers.',
  moved: 'Moved to Zandle',
};

export function cellLine(state: CellState, carrier: string | undefined): string {
  switch (state.kind) {
    case 'forwarding':
      // Forwarding can work without a known condition. The sentence then claims nothing about
      // which calls are forwarded.
      return state.condition ? forwardingLines[state.condition] : 'Texts still arrive in Messages.';
    case 'moving':
      return movingLine(new Date(state.focAt ?? ''));
    case 'move-canceled':
      return `Move canceled. It stays with ${carrier ?? 'your carrier'}.`;
    default:
      return cellLines[state.kind];
  }
}

function movingLine(due: Date): string {
  // A date that can't be read, such as "soon", gives an invalid Date. Formatting it would not
  // throw but would put "Invalid Date" into the sentence.
  if (Number.isNaN(due.getTime())) return 'Move in progress';
  // The language is fixed to match the English sentence around it, while the day is the one in the
  // phone's time zone. Local noon on March 7, 2025 reads "Fri, Mar 7".
  const day = due.toLocaleDateString('en-US', { weekday: 'short', month: 'short', day: 'numeric' });
  return `Move in progress · Done by ${day}`;
}
