import { foldSearchText } from '../../search/foldSearchText';
import { type NumberQuery, numberQuery } from '../../search/numberSearch';

/** A query, ready to be compared. With `digits` it is taken for a number. */
export type SearchNeedle = NumberQuery & { words: readonly string[] };

export function searchNeedle(query: string): SearchNeedle {
  return { words: foldSearchText(query).split(/\s+/).filter(Boolean), ...numberQuery(query) };
}

/** Makes the test whether a folded text holds every word. It is put to all that the account has. */
export function holdsWords(words: readonly string[]): (folded: string) => boolean {
  // The longest word is the likeliest to be missing.
  const [longest = '', ...others] = words.toSorted((one, other) => other.length - one.length);
  return (folded) => folded.includes(longest) && others.every((word) => folded.includes(word));
}
