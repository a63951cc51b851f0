import type { OwnerContactReplica } from '@/domain';
import { perObject } from '../reuse/perObject';
import { foldSearchText } from '../search/foldSearchText';

type Entry = OwnerContactReplica;

const wordsOf = perObject(({ name }: Entry) =>
  foldSearchText(name.trim().normalize()).split(/\s+/),
);
const fullName = (entry: Entry) => wordsOf(entry).join(' ');

/**
 * Makes the test whether two entries that share a number are one person, whom the address books name
 * at different length: "Elena" and "Elena Moretti". Where any one book lists both names, they are two
 * people in every book: a father and his son, say.
 */
export function samePersonTest(contacts: readonly Entry[]) {
  let known: Map<string, Set<string>> | undefined;

  function areListedTogether(name: string, otherName: string): boolean {
    known ??= booksByName(contacts);
    const books = known.get(otherName);
    return [...(known.get(name) ?? [])].some((book) => books?.has(book));
  }

  return (one: Entry, other: Entry): boolean => {
    if (one.differentFrom?.includes(other.id) || !areAlike(wordsOf(one), wordsOf(other))) {
      return false;
    }
    const [name, otherName] = [fullName(one), fullName(other)];
    return name === otherName || !areListedTogether(name, otherName);
  };
}

/** "Elena" and "Elena Moretti", but not "Elena" and "Elenor". */
function areAlike(words: readonly string[], others: readonly string[]): boolean {
  return words[0] !== '' && words.every((word, at) => at >= others.length || word === others[at]);
}

function booksByName(contacts: readonly Entry[]): Map<string, Set<string>> {
  const byName = new Map<string, Set<string>>();
  for (const entry of contacts) {
    const name = fullName(entry);
    const listing = byName.get(name) ?? new Set();
    for (const book of entry.books ?? [entry.source]) listing.add(book);
    byName.set(name, listing);
  }
  return byName;
}
