/*
 * Makes the cards that tell who a likely caller is, and the note for a single number. Both start
 * from the same pool: incoming calls that have ended, less than 14 days old, newest first. The
 * cards join that pool to the favourites' numbers, one card to a number, and take names, note and
 * rings from that number's own calls. Nothing is kept between runs, and the time comes in as
 * `now`.
 */
import {
  conversationPersonName,
  dayMs,
  type LiveCallRecord,
  type OwnerContactReplica,
} from '@/domain';
import type { CallerCard } from '@/native';
import { callHasEnded } from '../calls/callStatus';
import { withoutOffices } from '../contacts/numberLists';
import type { SavedNames } from '../contacts/savedNames';
import { shortLine } from '../words/phrases';
import { intakeQuote } from './intake';

export type CallerCardSources = {
  names: SavedNames;
  favourites: readonly OwnerContactReplica[];
  groups?: readonly { name: string; numbers: readonly string[] }[];
  calls: readonly LiveCallRecord[];
  now: number;
};

const RECENT_MS = 14 * dayMs;
const MOST_CARDS = 60;
const MOST_RINGS = 5;
const NOTE_LENGTH = 120;
/** A note is cut at a space only where that leaves this much of it. */
const SHORTEST_CUT = 60;

export function cardCalls<Call extends LiveCallRecord>(calls: readonly Call[]): Call[] {
  return calls.filter(({ direction, status }) => direction === 'incoming' && callHasEnded(status));
}

/** Changes whenever the cards made of these calls may. */
export function cardCallsKey(calls: readonly LiveCallRecord[]): string {
  return calls
    .map(
      ({ id, createdAt, name, intake }) => `${id}:${createdAt}:${name}:${intake?.updatedAt ?? ''}`,
    )
    .join('|');
}

/** What the phone's own call card can say of likely callers: the favourites, then whoever called last. */
export function callerCards(sources: CallerCardSources): CallerCard[] {
  const { names, groups, now } = sources;
  const favourites = sources.favourites.flatMap((one) =>
    withoutOffices(one, names).vizezNumbers.map(names.numberOf),
  );
  // Short codes and withheld numbers have no leading plus, so they get no card.
  const recent = recentCalls(sources.calls, now).filter((call) => call.destination.startsWith('+'));
  // A Set keeps the order of insertion: favourites stay in front, and one who also called lately
  // is not listed twice.
  const numbers = new Set([...favourites, ...recent.map(({ destination }) => destination)]);

  // The limit counts favourites too, so 60 of them leave no room for recent callers.
  return [...numbers].slice(0, MOST_CARDS).map((number) => {
    const calls = recent.filter(({ destination }) => destination === number);
    const group = groups?.find((one) => one.numbers.includes(number))?.name;
    const note = newestNote(calls);
    // Still newest first, so the later cut to five drops the oldest rings.
    const rings = calls.map(({ createdAt }) => createdAt).filter((at) => now - at < dayMs);
    return {
      number,
      name: conversationPersonName({
        contactName: names.of(number)?.name,
        callNames: calls.map(({ name }) => name),
        number,
      }),
      ...(favourites.includes(number) && { favourite: true }),
      ...(group ? { group } : undefined),
      ...(note && { note: note.text, noteAt: note.at }),
      ...(rings.length > 0 && { rings: rings.slice(0, MOST_RINGS) }),
    };
  });
}

/** What this number last told the assistant, if that was lately. */
export function callerNote(
  calls: readonly LiveCallRecord[],
  number: string,
  now: number,
): { text: string; at: number } | undefined {
  return newestNote(recentCalls(calls, now).filter(({ destination }) => destination === number));
}

function recentCalls(calls: readonly LiveCallRecord[], now: number): LiveCallRecord[] {
  // A call exactly 14 days old is already out.
  const recent = cardCalls(calls.filter(({ createdAt }) => now - createdAt < RECENT_MS));
  return recent.toSorted((one, other) => other.createdAt - one.createdAt);
}

/**
 * Relies on the order of its input: the first call with a quotable reason or, failing that,
 * details wins, and calls without either are passed over.
 */
function newestNote(newestFirst: readonly LiveCallRecord[]) {
  for (const { intake, createdAt } of newestFirst) {
    const text = intakeQuote(intake, 'reason') || intakeQuote(intake, 'details');
    if (text) return { text: shortLine(text, NOTE_LENGTH, SHORTEST_CUT), at: createdAt };
  }
  return undefined;
}
