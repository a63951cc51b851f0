/*
 * Puts a contact's history into the form a list shows: the last call, the line, follow-ups and
 * short texts. `contactSummary` does this from its arguments alone, with `now` passed in, so equal
 * inputs give equal summaries and the caller can compare them to reuse old ones.
 */
import { type CallFollowUp, dayMs, type OwnerContactReplica } from '@/domain';
import { capitalized, counted, joinPresent, type LineMark } from '@/presentation';
import type { ContactHistory } from './contactHistory';
import { daysAgo } from './daysAgo';
import type { GroupLabel } from './summaryBook';

const RECENTLY_DONE_MS = 7 * dayMs;

/** The owner's dealings with one contact, in short. */
export type ContactSummary = {
  /**
   * Also undefined when the id isn't among the known line marks.
   */
  line: LineMark | undefined;
  lastCallId: string | undefined;
  lastCallAt: number | undefined;
  /** "talked yesterday". */
  talked: string | undefined;
  /** Both newest first. */
  pendingFollowUps: readonly CallFollowUp[];
  recentlyDone: readonly CallFollowUp[];
  groups: readonly GroupLabel[];
  subtitle: string;
  badge: string | undefined;
};

/** By contact id, in the order of the contacts. */
export type ContactSummaries = ReadonlyMap<string, ContactSummary>;

export type SummaryContext = {
  now: number;
  lineMarks: ReadonlyMap<string, LineMark>;
  groupsByContact: ReadonlyMap<string, readonly GroupLabel[]>;
};

export function contactSummary(
  contact: OwnerContactReplica,
  { last, line, talkedAt, assistantAt, followUps }: ContactHistory,
  { now, lineMarks, groupsByContact }: SummaryContext,
): ContactSummary {
  // Sorts a copy, since `sort` works in place and would reorder the history's own list.
  const newestFirst = [...followUps].sort((a, b) => b.updatedAt - a.updatedAt);
  const pendingFollowUps = newestFirst.filter(({ status }) => status === 'pending');
  const talked = talkedAt === undefined ? undefined : `talked ${daysAgo(talkedAt, now)}`;
  // Without any talk, every assistant call is later than -Infinity; if both times are equal, the
  // talk is shown.
  const assistantWasLast = assistantAt !== undefined && assistantAt > (talkedAt ?? -Infinity);
  const recency = assistantWasLast ? `Assistant call ${daysAgo(assistantAt, now)}` : talked;
  // A follow-up done exactly seven days before `now` is no longer recent, as the comparison is
  // strict.
  return {
    line: line === undefined ? undefined : lineMarks.get(line),
    lastCallId: last?.id,
    lastCallAt: last?.createdAt,
    talked,
    pendingFollowUps,
    recentlyDone: newestFirst.filter(
      ({ status, updatedAt }) => status === 'done' && updatedAt > now - RECENTLY_DONE_MS,
    ),
    groups: groupsByContact.get(contact.id) ?? [],
    subtitle: subtitle(contact, recency),
    badge: pendingFollowUps.length > 0 ? counted(pendingFollowUps.length, 'follow-up') : undefined,
  };
}

/** Has room for two things, and who the person is goes first. */
function subtitle({ organization, relationship }: OwnerContactReplica, recency = ''): string {
  // Blank fields fall away. "Acme" and "Boss" fill both places and push the recency out; "Acme"
  // alone leaves room for "talked today"; with neither, the recency stands alone with a capital.
  const parts = [organization?.trim(), relationship?.trim()].filter(Boolean);
  return parts.length === 0 ? capitalized(recency) : joinPresent([...parts, recency].slice(0, 2));
}
