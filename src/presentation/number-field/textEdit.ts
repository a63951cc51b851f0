import { numberCharacters } from '@/domain';

export const countNumberCharacters = (text: string) => numberCharacters(text).length;

/** One stretch of a text replaced by another. */
export type TextEdit = { before: string; removed: string; inserted: string; after: string };

/** Inside a run of equal characters it can't be told where the edit was; it counts as at the run's end. */
export function editBetween(previous: string, text: string): TextEdit {
  const shorter = Math.min(previous.length, text.length);
  let prefix = 0;
  while (prefix < shorter && previous[prefix] === text[prefix]) prefix += 1;
  const suffix = Math.min(commonSuffix(previous, text), shorter - prefix);
  return {
    before: text.slice(0, prefix),
    removed: previous.slice(prefix, previous.length - suffix),
    inserted: text.slice(prefix, text.length - suffix),
    after: text.slice(text.length - suffix),
  };
}

export function commonSuffix(one: string, other: string): number {
  const shorter = Math.min(one.length, other.length);
  let length = 0;
  while (length < shorter && one.at(-1 - length) === other.at(-1 - length)) length += 1;
  return length;
}

/** How unlikely a person is to have made this edit: they type digits, and mostly at the end. */
export function editSize(base: string, text: string): number {
  const { removed, inserted, after } = editBetween(base, text);
  const insertedFormatting = inserted.length - countNumberCharacters(inserted);
  const removal = 2 * removed.length + countNumberCharacters(removed);
  return removal + 2 * inserted.length + 4 * insertedFormatting + (after ? 2 : 0);
}

/** The index of the candidate that the text most likely grew from; of two as likely, the later. */
export function likeliestBase(candidates: readonly string[], text: string): number {
  const sizes = candidates.map((candidate) => editSize(candidate, text));
  return Math.max(sizes.lastIndexOf(Math.min(...sizes)), 0);
}
