/*
 * Decides what the text of the search field means and turns that into a request. The text is read
 * as a SearchToken first, and tokenRequest then adds the country, or gives null while the text
 * can't be searched. requestText goes the other way, from a request to the text for the field. The
 * spelling rules also serve the hint that suggests a word from a name.
 */
import { numberText, wordToKeypadDigits, type NumberSearchRequest } from '@/domain';
import { digitsOf, firstWord } from '@/presentation';

/** What the one search field was taken to mean. "partial": it can't be searched yet. */
export type SearchToken =
  | { kind: 'browse' }
  | { kind: 'digits'; digits: string }
  | { kind: 'word'; word: string; digits: string }
  | { kind: 'place'; place: string }
  | { kind: 'partial'; hint: string };

const partial = (hint: string): SearchToken => ({ kind: 'partial', hint });

/** A short run of letters is a word to spell, unless the owner says that it is a place. */
export function readSearchText(typed: string, asPlace: boolean): SearchToken {
  const text = numberText(typed);
  if (text === '') return { kind: 'browse' };
  // Text made up of digits and phone punctuation is settled here. A lone "+" gets this far too,
  // and is then partial because it holds no digits.
  if (/^[\d\s()+.-]+$/.test(text)) {
    const digits = digitsOf(text);
    if (digits.length < 2) return partial('Type at least 2 digits.');
    return digits.length > 15 ? partial('Type at most 15 digits.') : { kind: 'digits', digits };
  }
  // One letter is let in so that it gets the hint about letters. A run of 13, such as
  // Massachusetts, is too long for a word and goes on to be read as a place.
  if (!asPlace && /^[A-Za-z]{1,12}$/.test(text)) {
    const spelled = spelling(text);
    return spelled ? { kind: 'word', ...spelled } : partial('Type at least 2 letters.');
  }
  // Marks are allowed beside letters, so an accent that is a character of its own still passes.
  const isPlace = text.length >= 2 && text.length <= 60 && /^[\p{L}\p{M} .'’-]+$/u.test(text);
  return isPlace
    ? { kind: 'place', place: text }
    : partial('Search digits, a word, or a place, one at a time.');
}

/** A word as the keypad spells it, if it can. */
export function spelling(text: string): { word: string; digits: string } | undefined {
  if (!/^[A-Za-z]{2,12}$/.test(text)) return undefined;
  return { word: text.toUpperCase(), digits: wordToKeypadDigits(text) };
}

export function tokenRequest(token: SearchToken, country: string): NumberSearchRequest | null {
  switch (token.kind) {
    case 'browse':
      return { country, mode: 'browse', query: '' };
    case 'digits':
      return { country, mode: 'digits', query: token.digits };
    case 'word':
      // The word itself is sent, not its keypad digits.
      return { country, mode: 'word', query: token.word };
    case 'place':
      return { country, mode: 'place', query: token.place };
    case 'partial':
      return null;
  }
}

export function requestText({ mode, query }: Pick<NumberSearchRequest, 'mode' | 'query'>): string {
  return mode === 'browse' ? '' : query;
}

/**
 * Only the first word of the name is tried. One with a letter outside A to Z, such as Zoë, gives
 * no hint.
 */
export function spellHint(name: string | undefined): string | undefined {
  const spelled = spelling(firstWord(name ?? ''));
  return spelled && `Or spell a word — ${spelled.word} is ${spelled.digits} on the keypad.`;
}
