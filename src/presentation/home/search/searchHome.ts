/*
 * Answers a home search with sections of contacts, people, calls and messages, and with the
 * filters whose names the query begins. The query becomes a needle, candidates from the folded
 * indexes pass the filter and then the needle, and what is left is ranked, merged and cut into
 * hits. Recent answers are kept in module state together with the setting they were made under. A
 * longer query starts from the matches of the longest kept query that it continues, and a changed
 * setting drops all kept answers.
 */
import type { OwnerContactReplica } from '@/domain';
import { memoCell, shallowEqual } from '@/state';
import type { SavedNames } from '../../contacts/savedNames';
import type { ProjectedConversation } from '../../conversations/conversation';
import type { PersonThread } from '../../conversations/projectPeople';
import { perObject } from '../../reuse/perObject';
import { type HomeFilter, homeFilters } from '../../search/conversationSearch';
import { foldSearchText } from '../../search/foldSearchText';
import { holdsNumber } from '../../search/numberSearch';
import type { HomeAttention } from '../attention';
import { matchesHome } from '../homeEntries';
import { contactHit, personHit, saidHit, type SearchHit } from './hits';
import { holdsWords, type SearchNeedle, searchNeedle } from './needle';
import {
  type BookEntry,
  bookEntry,
  contactBook,
  type FoldedPerson,
  foldedPerson,
  type PeopleIndex,
  peopleIndex,
  type Said,
  saidBy,
} from './searchIndexes';

export type HomeSearchInput = HomeAttention & {
  query: string;
  filter: HomeFilter;
  people: readonly PersonThread[];
  contacts: readonly OwnerContactReplica[];
  names: SavedNames;
  favoriteIds: ReadonlySet<string>;
  /**
   * Decides which transcripts may still be searched. It is part of the setting, so a new value
   * also drops the kept answers; pass a steady one while the owner types.
   */
  now: number;
  /** Of the hits in each section. */
  limit?: number;
};

export type SearchSectionId = 'contacts' | 'people' | 'calls' | 'messages';

export type SearchSection = {
  id: SearchSectionId;
  title: string;
  hits: readonly SearchHit[];
  /** The matches beyond the hits. */
  more: number;
};

export type HomeSearchResult = {
  sections: readonly SearchSection[];
  /** The filters whose names begin with the query. */
  filterTokens: readonly HomeFilter[];
};

/**
 * All that matched, before entries are merged and the limit is applied. A longer query is narrowed
 * from this: narrowed from the hits, it would miss whatever lay beyond the limit.
 */
type Matches = {
  contacts: readonly BookEntry[];
  others: readonly FoldedPerson[];
  said: readonly Said[];
};
type Answer = Matches & { query: string; kind: string; sections: readonly SearchSection[] };
/**
 * Everything besides the query that can change an answer. Fields are compared shallowly, so a list
 * or set rebuilt for each key would defeat the memory.
 */
type Setting = Omit<HomeSearchInput, 'query'>;

const KEPT_ANSWERS = 16;

function createMemory() {
  const recent: { setting?: Setting; answers: readonly Answer[] } = { answers: [] };
  return { book: memoCell(contactBook), index: memoCell(peopleIndex), recent };
}

let memory = createMemory();

/**
 * The folded entries are remembered per object outside `memory`, so they have to be forgotten
 * separately.
 */
export function forgetHomeSearch(): void {
  memory = createMemory();
  for (const known of [bookEntry, foldedPerson, saidBy]) known.forget();
}

/** Nothing is indexed before the first query that has a word. */
export function searchHome({ query, ...setting }: HomeSearchInput): HomeSearchResult {
  const needle = searchNeedle(query);
  // Every text includes the empty string, so a needle without words would match the whole account,
  // and an empty query would begin the name of every filter.
  if (needle.words.length === 0) return { sections: [], filterTokens: [] };
  // Folded as a whole and not split, so that "Needs f" still begins "Needs follow-up".
  const typed = foldSearchText(query.trim());
  return {
    sections: answerTo(needle, setting).sections,
    filterTokens: homeFilters.filter((one) => one !== 'All' && one.toLowerCase().startsWith(typed)),
  };
}

/** A longer query can only find less, so it looks at nothing but what a shorter one found. */
function answerTo(needle: SearchNeedle, setting: Setting): Answer {
  const { recent } = memory;
  if (!shallowEqual(recent.setting, setting)) Object.assign(recent, { setting, answers: [] });
  // Joined by single spaces, so "jo" and "jo " share one answer.
  const query = needle.words.join(' ');
  // A number is compared with digits and words with names, so an answer of one kind may lack what
  // the other would find. Only answers of the same kind are narrowed.
  const kind = [needle.digits !== '', needle.national !== ''].join();
  // The longest kept beginning leaves the fewest candidates. `filter` gives a new array, so the
  // sort doesn't disturb the order in which answers are dropped.
  const [nearest] = recent.answers
    .filter((one) => one.kind === kind && query.startsWith(one.query))
    .sort((one, other) => other.query.length - one.query.length);
  if (nearest?.query === query) return nearest;

  const index = memory.index(setting.people, setting.now);
  // Matches of a kept answer have passed the filter already, under this same setting.
  const candidates = nearest ?? inFilter(index, memory.book(setting.contacts), setting);
  const matches = matching(candidates, needle);
  const sections = sectionsOf(matches, needle, index, setting);
  const answer = { ...matches, query, kind, sections };
  // The oldest answer falls out once there are more than 16. Asking for one again doesn't move it
  // back to the end.
  recent.answers = [...recent.answers, answer].slice(-KEPT_ANSWERS);
  return answer;
}

function inFilter(index: PeopleIndex, book: readonly BookEntry[], setting: Setting): Matches {
  const { byContactId, others, said } = index;
  if (setting.filter === 'All') return { contacts: book, others, said };
  // The words are compared later, in `matching`, so the query is left empty here.
  const context = { ...setting, query: '', lines: [], historicalLines: [] };
  // The same conversation is asked about through its person and again for each of its calls and
  // texts, so its result is remembered. The memory is made anew per call because it holds for this
  // filter only.
  const passes = perObject((one: ProjectedConversation) => matchesHome(one, context));
  const included = (person?: PersonThread) => person?.conversations.some(passes);
  return {
    contacts: book.filter(({ contact }) =>
      included(byContactId.get(setting.names.entryOf(contact).id)),
    ),
    others: others.filter(({ person }) => included(person)),
    said: said.filter(({ conversation }) => passes(conversation)),
  };
}

/**
 * All words must stand in the same text: "zoe cousin" doesn't find a Zoë whose relationship is
 * "Cousin", as one word is in the name and the other in the details. Calls and texts are compared
 * by words even when the query is a number.
 */
function matching({ contacts, others, said }: Matches, needle: SearchNeedle): Matches {
  const { words, digits } = needle;
  const holds = holdsWords(words);
  const hasDigits = (one: { digits: string }) => holdsNumber(one.digits, needle);
  return {
    contacts: contacts.filter(
      digits ? hasDigits : (one) => holds(one.name) || holds(one.aboutFolded),
    ),
    others: others.filter(digits ? hasDigits : ({ name }) => holds(name)),
    said: said.filter(
      ({ folded, transcript }) => holds(folded) || (transcript && holds(transcript)),
    ),
  };
}

function sectionsOf(
  { contacts, others, said }: Matches,
  needle: SearchNeedle,
  { byContactId }: PeopleIndex,
  { favoriteIds, names, now, limit = 30 }: Setting,
): SearchSection[] {
  // Gives a list of one section or none, so that spreading it leaves out empty sections. Hits are
  // built only within the limit: of 35 matches at a limit of 30, 30 become hits and `more` is 5.
  function section<Match>(
    id: SearchSectionId,
    title: string,
    matches: readonly Match[],
    hitOf: (match: Match) => SearchHit,
  ) {
    const more = Math.max(matches.length - limit, 0);
    return matches.length > 0
      ? [{ id, title, hits: matches.slice(0, limit).map(hitOf), more }]
      : [];
  }
  /** Found by a number, a contact doesn't stand for what was said with another one. */
  const isFound = (person: PersonThread) =>
    !needle.digits || holdsNumber(foldedPerson(person).digits, needle);
  function hitOfContact(entry: BookEntry) {
    const naming = names.entryOf(entry.contact);
    const person = byContactId.get(naming.id);
    return contactHit(entry, needle, bookEntry(naming), {
      personKey: person && isFound(person) ? person.key : undefined,
      favourite: favoriteIds.has(entry.contact.id),
    });
  }
  const hitOfSaid = (one: Said) => saidHit(one, needle, now);
  const calls = said.filter(({ event }) => event.call);
  const texts = said.filter(({ event }) => !event.call);
  return [
    ...section(
      'contacts',
      'Contacts',
      eachOnce(ranked(contacts, needle, favoriteIds), names),
      hitOfContact,
    ),
    ...section('people', 'People', others, (one) => personHit(one, needle)),
    ...section('calls', 'Calls & transcripts', calls, hitOfSaid),
    ...section('messages', 'Messages', texts, hitOfSaid),
  ];
}

/** Whoever stands in several address books is found once, by the entry that names them if it matches. */
function eachOnce(entries: readonly BookEntry[], names: SavedNames): BookEntry[] {
  const found = new Map<OwnerContactReplica, BookEntry>();
  for (const entry of entries) {
    const naming = names.entryOf(entry.contact);
    // Setting a key that a `Map` already has keeps its place, so the naming entry takes over the
    // rank of the entry found before it.
    if (naming === entry.contact || !found.has(naming)) found.set(naming, entry);
  }
  return [...found.values()];
}

/** Favourites, then names that begin as the query does, then the rest. */
function ranked(
  contacts: readonly BookEntry[],
  { words: [first = ''], digits }: SearchNeedle,
  favoriteIds: ReadonlySet<string>,
): BookEntry[] {
  // Each group keeps the order it came in, which is by name. Only the first word of the query
  // decides on the second group, and with a number it stays empty.
  const [favourites, beginning, rest]: [BookEntry[], BookEntry[], BookEntry[]] = [[], [], []];
  for (const entry of contacts) {
    if (favoriteIds.has(entry.contact.id)) favourites.push(entry);
    else (!digits && entry.name.startsWith(first) ? beginning : rest).push(entry);
  }
  return [...favourites, ...beginning, ...rest];
}
