/*
 * Edits the list of forwarding numbers without touching it in place: each operation takes the
 * current entries and returns the list to keep. Requests from the owner are decoded and checked
 * first, and a refusal is thrown before any new list is built. Numbers learned from calls go
 * through no such refusal: a hop that can't be used is passed over. Both ways share the matching
 * by line and number, the limit for each line and the shape of a new entry.
 */
import { z } from 'zod';
import { isE164Number } from '../../base/e164';
import { presentFields } from '../../base/presentFields';
import { decode } from '../../base/record';
import { refused } from '../../calls/liveError';
import type { NumberRedirectReason } from '../../calls/numberRedirect';
import { normalizeLineLabel } from './lineLabel';
import { incomingLine, type OwnedLine } from './ownedLine';
import { ForwardingRingSeconds, ForwardingScope, type RedirectedNumber } from './redirectedNumber';

/** The numbers that forward into the lines of an account: one entry for each line and number. */

const entriesPerLine = 20;

const RedirectedNumberInput = z.object({
  lineId: z.string(),
  number: z.string(),
  label: z.string(),
});
/**
 * Decoded apart from the required fields, so that a bad choice gets its own message.
 */
const RedirectedNumberChoices = z.object({
  ringSeconds: ForwardingRingSeconds.optional(),
  scope: ForwardingScope.optional(),
});
const RedirectedNumberKey = z.object({ lineId: z.string(), number: z.string() });

/** The entries with this number added or changed; throws `LiveError`. */
export function addRedirectedNumber(
  input: unknown,
  lines: readonly OwnedLine[],
  entries: readonly RedirectedNumber[],
  time: number,
): readonly RedirectedNumber[] {
  const given = decode(RedirectedNumberInput, input);
  if (!given) throw refused(400, 'Choose a line, source number and label.');
  const choices = decode(RedirectedNumberChoices, input);
  if (!choices) {
    throw refused(400, 'Choose a ring time of 5 to 30 seconds and calls you miss or every call.');
  }
  const { lineId, number } = given;
  // Checked before the number, so a request for a line that can't take calls gets 404 whatever
  // number it names.
  if (!incomingLine(lines, lineId)) {
    throw refused(404, 'This incoming line is no longer available.');
  }
  if (!isE164Number(number)) {
    throw refused(400, 'Use an international number, such as +14155550123.');
  }
  // Compares with the lines of the account, not just the one chosen: none of them may be entered
  // as a source.
  if (lines.some((line) => line.number === number)) {
    throw refused(
      400,
      'Choose the SIM or Google Voice number that forwards into Zandle, rather than a Zandle line.',
    );
  }
  const label = normalizeLineLabel(given.label);
  // Looked up before the limit is applied, so a known number can still be changed on a full line.
  const known = entries.find(isRedirectedNumber(lineId, number));
  if (!known && lineIsFull(entries, lineId)) {
    throw refused(400, 'This line already has 20 numbers that forward here. Remove one first.');
  }
  // The order of the spreads matters: the stored or new entry comes first, then what the owner
  // chose. A known entry thus keeps `addedAt`, `learned` and its times, and a choice left out
  // keeps its earlier value.
  const entry: RedirectedNumber = {
    ...(known ?? newEntry(lineId, number, time, false)),
    label,
    ...presentFields(choices, ['ringSeconds', 'scope']),
  };
  // Drops the old entry by identity and appends the new one, so a changed number moves to the end.
  return [...entries.filter((other) => other !== known), entry];
}

/** The entries without this number; throws `LiveError`. */
export function removeRedirectedNumber(
  input: unknown,
  lines: readonly OwnedLine[],
  entries: readonly RedirectedNumber[],
): readonly RedirectedNumber[] {
  const given = decode(RedirectedNumberKey, input);
  if (!given) throw refused(400, 'Choose a line and source number.');
  // Asks only that the line is in the list, not that it takes incoming calls, so its entries can
  // be removed even when adding is refused.
  if (!lines.some(({ id }) => id === given.lineId)) {
    throw refused(404, 'This line is no longer available.');
  }
  const removed = isRedirectedNumber(given.lineId, given.number);
  // Returns the given array itself when nothing matches, so removing twice is harmless and a
  // caller can see by identity that nothing changed.
  return entries.some(removed) ? entries.filter((entry) => !removed(entry)) : entries;
}

/** Remembers the numbers through which a call was forwarded into a line. */
export function learnRedirectedNumbers(arrival: {
  readonly redirect: {
    readonly loopDetected: boolean;
    readonly hops: readonly { readonly number: string; readonly reason?: NumberRedirectReason }[];
  };
  readonly sources: readonly RedirectedNumber[];
  readonly line: { readonly id: string; readonly number: string };
  readonly now: number;
}): readonly RedirectedNumber[] {
  const { redirect, sources, line, now } = arrival;
  // The hops of a looping call are not learned from, and the list comes back as it was.
  if (redirect.loopDetected) return sources;
  // Each hop works on the list left by the hop before. A number that occurs twice in one call
  // finds its own entry the second time, and new entries count toward the limit at once.
  return redirect.hops.reduce((entries, { number, reason }) => {
    if (!isE164Number(number) || number === line.number) return entries;
    const known = entries.find(isRedirectedNumber(line.id, number));
    // A full line drops new numbers silently, while known ones are still updated.
    if (!known && lineIsFull(entries, line.id)) return entries;
    const entry = known ?? newEntry(line.id, number, now, true);
    // The time only moves forward: with 12 stored and a call at 9, 12 stays. An "unknown" reason
    // still counts as a call but adds no forward type.
    const heard: RedirectedNumber = {
      ...entry,
      forwardTypes: withForwardTypes(entry, reason && reason !== 'unknown' ? [reason] : []),
      lastReceivedAt: Math.max(entry.lastReceivedAt ?? 0, now),
    };
    // Replaced in place, unlike a change by the owner, so a call doesn't reorder the list.
    return known ? entries.map((other) => (other === known ? heard : other)) : [...entries, heard];
  }, sources);
}

/** Picks the entry of a line and number. */
export function isRedirectedNumber(
  lineId: string,
  number: string,
): (entry: RedirectedNumber) => boolean {
  return (entry) => entry.lineId === lineId && entry.number === number;
}

/** The kinds of forwarding seen from a number, in the order they were first seen. */
export function withForwardTypes(
  { forwardTypes }: RedirectedNumber,
  seen: readonly NumberRedirectReason[],
): NumberRedirectReason[] {
  // A `Set` keeps the order of first insertion, so ["busy"] with "busy" and "no-answer" seen gives
  // ["busy", "no-answer"].
  return [...new Set([...forwardTypes, ...seen])];
}

function newEntry(
  lineId: string,
  number: string,
  addedAt: number,
  learned: boolean,
): RedirectedNumber {
  // The number serves as label until the owner gives one. `addRedirectedNumber` overwrites it at
  // once.
  return { lineId, number, label: number, addedAt, learned, forwardTypes: [] };
}

function lineIsFull(entries: readonly RedirectedNumber[], lineId: string): boolean {
  // Entries of other lines don't count. With the limit at 20, the twentieth entry is accepted and
  // the next refused.
  return entries.filter((entry) => entry.lineId === lineId).length >= entriesPerLine;
}
