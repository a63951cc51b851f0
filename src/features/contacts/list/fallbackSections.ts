/*
 * Builds the rows of a contact list and groups them under letter headings. `fallbackSections`
 * walks the contacts in the order given, reuses or rebuilds the cached entry of each, drops the
 * rows that the filter refuses, and files the rest by letter. The cache belongs to the caller, who
 * has to pass the same one on every call for unchanged rows to stay the same objects.
 */
import { formatVizezNumber, type OwnerContactReplica } from '@/domain';
import { contactDisplayName, type LineMark } from '@/presentation';
import type { DirectoryRow } from '@/workspace';

export type FallbackRow = Readonly<{
  id: string;
  name: string;
  detail: string;
  favorite: boolean;
  line?: Pick<LineMark, 'glyph' | 'tone' | 'label'>;
  badge?: string;
  groupIds: readonly string[];
  hasFollowUp: boolean;
}>;

export type FallbackSection = { key: string; title: string; data: FallbackRow[] };

type Entry = { source?: DirectoryRow; row: FallbackRow; letter: string };

/**
 * Weak keys let the entry of a replaced contact be collected with it. A new contact object misses
 * the cache even when its id is the same.
 */
export type RowCache = WeakMap<OwnerContactReplica, Entry>;

const noGroups: readonly string[] = [];

export function fallbackRow(
  contact: OwnerContactReplica,
  row: DirectoryRow | undefined,
  favoriteIds: ReadonlySet<string>,
): FallbackRow {
  const { id, name, organization, relationship } = contact;
  const { lineIcon: glyph, lineTone: tone, lineLabel: label = '' } = row ?? {};
  return {
    id,
    name: name.trim() ? name : contactDisplayName(contact),
    // Worked out when the row is drawn: writing thousands of numbers takes the phone seconds.
    get detail() {
      return row?.detail ?? (organization || relationship || formatVizezNumber(contact.detail));
    },
    favorite: favoriteIds.has(id),
    line: glyph && tone && { glyph, tone, label },
    badge: row?.badge,
    groupIds: row?.groupIds ?? noGroups,
    hasFollowUp: row?.hasFollowUp === true,
  };
}

function filterTest(filter: string): (row: FallbackRow) => boolean {
  if (filter === 'favorites') return (row) => row.favorite;
  if (filter === 'follow-up') return (row) => row.hasFollowUp;
  // Whatever isn't a known filter, 'all' included, lets every row through.
  if (!filter.startsWith('group:')) return () => true;
  const groupId = filter.slice('group:'.length);
  return (row) => row.groupIds.includes(groupId);
}

function letterOf(name: string): string {
  const [first = ''] = name.trim();
  // Destructuring takes a whole code point, so a letter outside the basic plane isn't cut in half.
  // " élan" gives "É", while "7 Up" and a blank name give "#".
  return /\p{L}/u.test(first) ? first.toLocaleUpperCase() : '#';
}

/** The contacts, which come sorted, under their letters. A row that hasn't changed is the same object. */
export function fallbackSections(
  contacts: readonly OwnerContactReplica[],
  rows: ReadonlyMap<string, DirectoryRow>,
  favoriteIds: readonly string[],
  filter: string,
  cache: RowCache,
): FallbackSection[] {
  const favorites = new Set(favoriteIds);
  const matches = filterTest(filter);
  const byLetter = new Map<string, FallbackRow[]>();
  for (const contact of contacts) {
    const source = rows.get(contact.id);
    let entry = cache.get(contact);
    if (!entry || entry.source !== source || entry.row.favorite !== favorites.has(contact.id)) {
      // The letter hangs on the contact's name alone, so it outlives a new directory row or a
      // changed favorite.
      const letter = entry?.letter ?? letterOf(contact.name);
      entry = { source, letter, row: fallbackRow(contact, source, favorites) };
      cache.set(contact, entry);
    }
    if (!matches(entry.row)) continue;
    const section = byLetter.get(entry.letter);
    if (section) section.push(entry.row);
    else byLetter.set(entry.letter, [entry.row]);
  }
  // The map keeps the order in which letters first came and the sort is stable, so "#", "A", "B"
  // becomes "A", "B", "#".
  return [...byLetter]
    .map(([title, data]) => ({ key: title, title, data }))
    .sort((one, other) => Number(one.title === '#') - Number(other.title === '#'));
}
