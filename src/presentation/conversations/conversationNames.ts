/*
 * Looks up a conversation's name by splitting its key into line and number; the line is passed
 * along because a number without its country is read as one from there. Unsaved numbers give
 * undefined.
 */
import { readConversationKey } from '@/domain';
import type { LineInCountry } from '../contacts/savedCountries';
import type { SavedNames } from '../contacts/savedNames';
import { linesById } from '../lines/linesById';

/** The names that people are saved under, by `conversationKey`. */
export type ContactNames = Pick<ReadonlyMap<string, string>, 'get'>;

export function conversationNames(
  names: SavedNames,
  lines: readonly (LineInCountry & { id: string })[],
): ContactNames {
  const knownLines = linesById(lines);
  return {
    get(key) {
      const { lineId, number } = readConversationKey(key);
      return names.of(number, knownLines.get(lineId))?.name;
    },
  };
}
