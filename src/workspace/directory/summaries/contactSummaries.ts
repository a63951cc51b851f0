/*
 * Projects contacts, calls, groups and follow-ups into one summary per contact, redoing as little
 * as it can. The book says who owns a number, the grouping files calls under that owner, and each
 * history is then put into words. The projector keeps state between runs: with an unchanged
 * setting only contacts with changed calls or recent line are redone, otherwise all are. Results
 * are compared with those published before, so equal ones keep their identity.
 */
import { vizezNumberCountry, type CallFollowUp, type OwnerContactReplica } from '@/domain';
import { calendarDay, createGrouping, lineMark, linesById, type KnownLine } from '@/presentation';
import { deepEqual, shallowEqual } from '@/state';
import { contactHistory, emptyHistory, type SummaryCall } from './contactHistory';
import {
  contactSummary,
  type ContactSummaries,
  type ContactSummary,
  type SummaryContext,
} from './contactSummary';
import { createSummaryBook, type NumberGroup, type SummaryBook } from './summaryBook';

/** By contact id, the line of the newest conversation with that person. */
export type RecentLines = ReadonlyMap<string, string>;

export type SummaryInputs = {
  contacts: readonly OwnerContactReplica[];
  calls: readonly SummaryCall[];
  recentLines?: RecentLines;
  followUps: readonly CallFollowUp[];
  groups: readonly NumberGroup[];
  /** The current ones, then those that are gone. */
  lines: readonly KnownLine[];
  /** Those in which saved numbers are read. */
  countries: readonly string[];
  now: number;
};

/** While this stays the same, only the contacts whose calls or recent line changed are looked at. */
type Setting = Pick<SummaryInputs, 'contacts' | 'followUps' | 'groups' | 'lines'> & {
  /**
   * Joined into one text, so that a new array of the same countries doesn't count as a change.
   */
  countries: string;
  /**
   * The day and not the time: a later `now` on the same day leaves the setting equal.
   */
  day: string;
};

/** Gives the same map while no summary changed, and the same summary while it says the same. */
export function createContactSummaries(): (inputs: SummaryInputs) => ContactSummaries {
  const book = createSummaryBook();
  let callsByOwner = groupByOwner(book, []);
  let last: { setting: Setting; surroundings: Surroundings; recentLines?: RecentLines } | undefined;
  let published: ContactSummaries = new Map();
  /** The record keys of the contacts without a history: neither calls nor days change their summary. */
  const quiet = new Map<string, string>();

  return (inputs) => {
    const { contacts, calls, recentLines, followUps, groups, lines } = inputs;
    const countries = inputs.countries.join();
    const setting = { contacts, followUps, groups, lines, countries, day: calendarDay(inputs.now) };
    const before = last;
    // `update` stands first so that it runs each time, and before anything reads the book. Calls
    // are filed by owner, so when owners may have changed, or the lines whose countries help to
    // read a number, the filing starts afresh.
    if (book.update(contacts, inputs.countries) || lines !== before?.setting.lines) {
      callsByOwner = groupByOwner(book, lines);
    }
    // On the first run `before` is undefined and the first comparison is already true, so
    // `before.setting` is never read here or below.
    const isGroupedAnew =
      groups !== before?.setting.groups || countries !== before.setting.countries;
    // Record keys cover only the contact's own fields, so they can't show that its groups may be
    // others now.
    if (isGroupedAnew || lines !== before.setting.lines) quiet.clear();
    const called = callsByOwner.update(calls);
    const isSameSetting = before !== undefined && shallowEqual(before.setting, setting);
    const surroundings = isSameSetting ? before.surroundings : surroundingsOf(book, inputs);
    last = { setting, surroundings, recentLines };

    function summaryOf(contact: OwnerContactReplica): ContactSummary {
      const { id } = contact;
      const kept = published.get(id);
      const { followUpsByCall } = surroundings;
      const history = contactHistory(
        callsByOwner.itemsOf(id),
        followUpsByCall,
        recentLines?.get(id),
      );
      // `contactHistory` returns the shared `emptyHistory` when there is nothing, so identity is
      // enough. A contact with a history loses its key; should the history go, its summary is made
      // anew once before it can be skipped again.
      if (history !== emptyHistory) quiet.delete(id);
      else if (kept && quiet.get(id) === book.record(id)) return kept;
      else quiet.set(id, book.record(id));
      const summary = contactSummary(contact, history, surroundings);
      return kept && deepEqual(kept, summary) ? kept : summary;
    }

    // An id without a contact, such as the one strangers' calls stand under, gives an empty list
    // and drops out.
    const concerned = isSameSetting
      ? [...called, ...changedKeys(before.recentLines, recentLines)].flatMap(
          (id) => book.contact(id) ?? [],
        )
      : contacts;
    // Must come before `published` is replaced, because `summaryOf` and the check below compare
    // with the old map.
    const renewed = concerned.map((contact) => [contact.id, summaryOf(contact)] as const);
    const hasChanged = renewed.some(([id, summary]) => published.get(id) !== summary);
    if (!isSameSetting) {
      // The size shows a removal: going from three contacts to two, both remaining summaries may
      // be unchanged.
      if (hasChanged || published.size !== contacts.length) published = new Map(renewed);
    } else if (hasChanged) {
      // Callers may still hold the earlier map, so the change goes into a copy; setting a present
      // key keeps its place.
      const copy = new Map(published);
      for (const [id, summary] of renewed) copy.set(id, summary);
      published = copy;
    }
    return published;
  };
}

type Surroundings = SummaryContext & { followUpsByCall: ReadonlyMap<string, CallFollowUp> };

function surroundingsOf(
  book: SummaryBook,
  { followUps, groups, lines, now }: SummaryInputs,
): Surroundings {
  // If two follow-ups name the same call, the later one in the list counts.
  return {
    now,
    lineMarks: new Map([...linesById(lines)].map(([id, line]) => [id, lineMark(line)])),
    groupsByContact: book.groupsOf(groups),
    followUpsByCall: new Map(followUps.map((followUp) => [followUp.callId, followUp])),
  };
}

/** The calls by the id of their contact; those of strangers stand under the empty text. */
function groupByOwner(book: SummaryBook, lines: readonly KnownLine[]) {
  // A line's own country goes before the one read from its number.
  const countries = new Map(
    [...linesById(lines)].map(([id, line]) => [
      id,
      line.country ?? vizezNumberCountry(line.number),
    ]),
  );
  return createGrouping<SummaryCall>(
    ({ destination, lineId }) => book.ownerOf(destination, countries.get(lineId)) ?? '',
  );
}

/**
 * A missing map counts as empty, and a key in only one map as changed: from {c1: work} to {c1:
 * home, c2: work} gives c1 and c2.
 */
export function changedKeys(a: RecentLines | undefined, b: RecentLines | undefined): string[] {
  if (a === b) return [];
  const keys = new Set([...(a?.keys() ?? []), ...(b?.keys() ?? [])]);
  return [...keys].filter((key) => a?.get(key) !== b?.get(key));
}
