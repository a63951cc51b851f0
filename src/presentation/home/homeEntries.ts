import { assignmentInView, type CallFollowUp } from '@/domain';
import { shallowEqual } from '@/state';
import { latestEventAt, type ProjectedConversation } from '../conversations/conversation';
import type { PersonThread } from '../conversations/projectPeople';
import type { KnownLine } from '../lines/lineLabels';
import { callPreviewLine } from '../previews/callPreviewLine';
import type { PreviewLine } from '../previews/previewLine';
import { sameItems } from '../reuse/sameItems';
import { type HomeFilter, matchesConversation } from '../search/conversationSearch';
import type { HomeAttention } from './attention';
import {
  assignmentOf,
  type HomeOwnershipView,
  type RowAttribution,
  rowAttribution,
} from './ownership';

export type HomeRowContext = HomeAttention & {
  query: string;
  filter: HomeFilter;
  lines: readonly (KnownLine & { voice: boolean })[];
  historicalLines: readonly KnownLine[];
  ownership?: HomeOwnershipView;
  /** Off, no row offers a call. */
  directCalling?: boolean;
  /** A call under way is shown rather than whatever came after it began. */
  liveFirst?: boolean;
  now: number;
};

/**
 * A person's place on Home, with all that decides how their row reads, but no words yet: of ten
 * years of people a screenful is drawn. `homeRow` words it.
 */
export type HomeEntry = Pick<
  HomeRowContext,
  'query' | 'lines' | 'historicalLines' | 'directCalling' | 'now'
> & {
  key: string;
  person: PersonThread;
  shown: ProjectedConversation;
  name: string;
  contactId?: string;
  latestAt?: number;
  unreadCount: number;
  followUp?: CallFollowUp;
  attribution?: RowAttribution;
  liveLine?: PreviewLine;
};

export function matchesHome(conversation: ProjectedConversation, context: HomeRowContext): boolean {
  const { query, filter, ownership, now } = context;
  if (ownership && ownership.filter !== 'All') {
    const assignment = assignmentOf(conversation, ownership, context);
    if (!assignmentInView(assignment, ownership.filter)) return false;
  }
  const unread = filter === 'Unread' && context.unreadCount(conversation) > 0;
  const pending = filter === 'Needs follow-up' && context.followUpFor(conversation) !== undefined;
  return matchesConversation(conversation, query, filter, unread, pending, now);
}

/** None for a person with no conversation that passes. */
export function homeEntry(person: PersonThread, context: HomeRowContext): HomeEntry | undefined {
  const { query, lines, historicalLines, directCalling, ownership, now } = context;
  const kept = person.conversations.filter((one) => matchesHome(one, context));
  const live = context.liveFirst && !query.trim() ? firstLive(kept, now) : undefined;
  const shown = live?.conversation ?? kept[0];
  if (!shown) return undefined;
  let unreadCount = 0;
  let followUp: CallFollowUp | undefined;
  for (const conversation of kept) {
    unreadCount += context.unreadCount(conversation);
    followUp ??= context.followUpFor(conversation);
  }
  return {
    key: person.key,
    person,
    shown,
    name: person.name || shown.name,
    contactId: person.contact?.id,
    latestAt: latestEventAt(shown),
    unreadCount,
    followUp,
    attribution: ownership && rowAttribution(assignmentOf(shown, ownership, context)),
    liveLine: live?.line,
    query,
    lines,
    historicalLines,
    directCalling,
    now,
  };
}

function firstLive(conversations: readonly ProjectedConversation[], now: number) {
  for (const conversation of conversations) {
    for (const { call } of conversation.messages.toReversed()) {
      const line = call && callPreviewLine(call, now);
      if (line?.live) return { conversation, line };
    }
  }
  return undefined;
}

type Known = { context: HomeRowContext; entry: HomeEntry | undefined };

/**
 * Makes a function that gives Home's entries, newest first. While the context is the same object it
 * looks only at people who changed. An unchanged entry stays the same object, and so does the list.
 */
export function createRowReuse() {
  const known = new WeakMap<PersonThread, Known>();
  let list: readonly HomeEntry[] = [];

  function entryOf(person: PersonThread, context: HomeRowContext) {
    const last = known.get(person);
    if (last?.context === context) return last.entry;
    const made = homeEntry(person, context);
    const entry = last?.entry && made && sameEntry(last.entry, made) ? last.entry : made;
    known.set(person, { context, entry });
    return entry;
  }

  return (people: readonly PersonThread[], context: HomeRowContext): readonly HomeEntry[] => {
    const next: HomeEntry[] = [];
    // People come newest first; only a filter that shows someone's older conversation upsets that.
    let ordered = true;
    let lastAt = Infinity;
    for (const person of people) {
      const entry = entryOf(person, context);
      if (!entry) continue;
      const at = entry.latestAt ?? 0;
      ordered &&= at <= lastAt;
      lastAt = at;
      next.push(entry);
    }
    if (!ordered) next.sort((one, other) => (other.latestAt ?? 0) - (one.latestAt ?? 0));
    if (!sameItems(next, list)) list = next;
    return list;
  };
}

function sameEntry(old: HomeEntry, made: HomeEntry): boolean {
  return (
    shallowEqual(old.attribution, made.attribution) &&
    shallowEqual(old, made.attribution ? { ...made, attribution: old.attribution } : made)
  );
}
