import { cutText, textTail } from '@/domain';
import { type Range, unfoldedRange } from '../../search/foldSearchText';

/** The ranges are in order and don't overlap. */
export type Highlight = { text: string; ranges: readonly Range[] };

const SNIPPET_BEFORE = 40;
const SNIPPET_AFTER = 100;
const partOfAWord = /[\p{L}\p{N}]/u;

/** Where the word begins a word, else where it is at all, else -1. */
export function wordAt(folded: string, word: string): number {
  const first = folded.indexOf(word);
  for (let place = first; place >= 0; place = folded.indexOf(word, place + 1)) {
    if (!partOfAWord.test(folded.charAt(place - 1))) return place;
  }
  return first;
}

/** None unless every word is there. */
function wordRanges(folded: string, words: readonly string[]): Range[] | undefined {
  const found = words.map((word): Range => {
    const start = wordAt(folded, word);
    return [start, start + word.length];
  });
  if (found.some(([start]) => start < 0)) return undefined;
  const merged: Range[] = [];
  for (const range of found.sort(([one], [other]) => one - other)) {
    const last = merged.at(-1);
    if (last && range[0] <= last[1]) last[1] = Math.max(last[1], range[1]);
    else merged.push(range);
  }
  return merged;
}

/** `folded` is the text's own folded form. */
export function highlightedWords(
  text: string,
  folded: string,
  words: readonly string[],
): Highlight {
  const ranges = wordRanges(folded, words) ?? [];
  return { text, ranges: ranges.map((range) => unfoldedRange(text, range)) };
}

/** The stretch of a text around the first of the words. */
export function snippet(text: string, folded: string, words: readonly string[]): Highlight {
  const { ranges } = highlightedWords(text, folded, words);
  const anchor = ranges[0]?.[0] ?? 0;
  const head = cutText(text, anchor + SNIPPET_AFTER);
  const shown = textTail(head, head.length - Math.max(anchor - SNIPPET_BEFORE, 0));
  const start = head.length - shown.length;
  const lead = start > 0 ? '…' : '';
  const moved = (place: number) => Math.min(place, head.length) - start + lead.length;
  return {
    text: `${lead}${shown}${head.length < text.length ? '…' : ''}`,
    ranges: ranges
      .filter(([from]) => from < head.length)
      .map(([from, to]) => [moved(from), moved(to)]),
  };
}

/** Finds digits in a number whatever stands between them. */
export function highlightedNumber(text: string, digits: string): Highlight {
  const places = [...text.matchAll(/\d/g)].map(({ index }) => index);
  const first = places
    .map((place) => text[place])
    .join('')
    .indexOf(digits);
  if (first < 0) return { text, ranges: [] };
  return { text, ranges: [[places[first]!, places[first + digits.length - 1]! + 1]] };
}
