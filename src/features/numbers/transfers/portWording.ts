/*
 * Turns a transfer order into the words shown for it: a title, a badge, a list label, a carrier's
 * reason and a date. Titles are picked from the most decisive fact down, with the plain status
 * last. Text from a carrier passes through a filter before it is shown, and known reason codes are
 * answered with fixed texts instead.
 */
import {
  formatVizezNumber,
  plainError,
  type PortOrder,
  type PortStatus,
  currentPortUpdate,
  unreadPortUpdates,
  type WorkspaceLine,
} from '@/domain';
import { dateFormatter, joinPresent } from '@/presentation';
import { activePortLine } from './portStanding';

/**
 * Typed by PortStatus, so a status added without a title fails to compile. "ported" reads as still
 * being set up because portTitle handles a working line before it looks here.
 */
const statusTitles: Record<PortStatus, string> = {
  creating: 'Starting your transfer',
  draft: 'Finish your transfer',
  'in-process': 'Preparing your transfer',
  submitted: 'With your current carrier',
  exception: 'Your transfer needs attention',
  'foc-date-confirmed': 'Your transfer is scheduled',
  ported: 'Setting up your number',
  'cancel-pending': 'Cancellation requested',
  cancelled: 'Transfer canceled',
  failed: "Transfer couldn't start",
};

/**
 * The order of the cases matters: a released line keeps the status "ported", so its release is
 * asked about first, and a pending command hides a status that may be out of date.
 */
export function portTitle(order: PortOrder, lines: readonly WorkspaceLine[] = []): string {
  if (order.releasedAt !== undefined) return 'Line removed';
  if (activePortLine(order, lines)) return 'Your number is on Zandle';
  return order.pendingCommandId ? 'Checking your transfer' : statusTitles[order.status];
}

/**
 * Only the current update counts, so an older unread one brings no badge. The comparison is by
 * identity, so both helpers have to return the same objects from the order.
 */
export function portUpdateBadge(order: PortOrder): string | undefined {
  const update = currentPortUpdate(order);
  return update && unreadPortUpdates(order).includes(update) ? 'New' : undefined;
}

/**
 * Without lines a ported transfer reads "Setting up your number", even if its line already works.
 * Absent parts are left out with their separator.
 */
export function portListLabel(order: PortOrder, lines?: readonly WorkspaceLine[]): string {
  const update = portUpdateBadge(order) && 'New update';
  return joinPresent([formatVizezNumber(order.number), portTitle(order, lines), update]);
}

const wrongPin =
  'Your current carrier needs the correct transfer PIN. Request a fresh PIN from them and update it here.';

/**
 * A Map, so that a code such as "constructor" isn't found by inheritance. Both PIN codes share one
 * text, as the owner has the same thing to do.
 */
const reasonTexts = new Map(
  Object.entries({
    ACCOUNT_NUMBER_MISMATCH:
      "Your current carrier says the account number doesn't match. Check it on your bill and enter it again.",
    PIN_MISMATCH: wrongPin,
    PIN_PASSCODE_MISMATCH: wrongPin,
    ADDRESS_MISMATCH:
      "The service address doesn't match your current carrier's records. Use the address shown on your bill.",
    NAME_MISMATCH:
      "The account holder's name doesn't match. Enter it exactly as your current carrier shows it.",
    LOA_ILLEGIBLE: "Your signed authorization couldn't be read. Upload a clear signed copy.",
    LOA_MISSING: 'A signed authorization is still needed. Upload the completed form.',
    PORTING_ORDER_SPLIT_REQUIRED:
      'Your current carrier needs this transfer handled separately. Contact support for help.',
    DRAFT_DELETED: "This draft expired. Start a new transfer when you're ready.",
  }),
);

const reasonFallback =
  'Your current carrier needs a correction. Review your details or contact support for help.';

/** A carrier's own words are shown only where they hold no code, account number or link. */
export function portReason({ code, description }: PortOrder['reasons'][number]): string {
  const known = reasonTexts.get(code);
  if (known) return known;
  // Holds back a run of three or more digits standing alone, anything like a link, and underscores
  // or brackets, which mark codes and markup. "Account 99001 is locked" gets the fallback, while
  // "Plan B2000 is locked" goes on to plainError, which may still refuse it.
  if (/\b\d{3,}\b|http|telnyx|[_{}<>]/i.test(description)) return reasonFallback;
  return plainError({ message: description }, reasonFallback);
}

export function dateAndTime(time: number): string {
  return dateFormatter({ dateStyle: 'medium', timeStyle: 'short' }).format(time);
}

/** The date that the carriers have agreed on. */
export function portDate({ focAt }: PortOrder): string | undefined {
  // A missing date is parsed as an empty string and gives NaN, just as "soon" does, so both mean
  // no date.
  const time = Date.parse(focAt ?? '');
  return Number.isNaN(time) ? undefined : dateAndTime(time);
}
