/*
 * Turns untrusted search input into a request with a tidied term and the digits to look for. The
 * input is decoded first, then the state is checked against mode and country, and last the handler
 * for the mode checks the term itself. Each refusal is a LiveError with status 400.
 */
import { z } from 'zod';
import { CountryCode } from '../../base/countryCode';
import { textLimit } from '../../base/textLimit';
import { decode } from '../../base/record';
import { refused } from '../../calls/liveError';

/**
 * The empty string is allowed beside two capitals and counts as no state.
 */
const NumberStateCode = z.string().regex(/^([A-Z]{2})?$/);

/** "word": numbers that spell it on the keypad. */
export const NumberSearchMode = z.enum(['browse', 'place', 'digits', 'word']);
export type NumberSearchMode = z.infer<typeof NumberSearchMode>;

export const NumberSearchRequest = z.object({
  country: CountryCode,
  mode: NumberSearchMode,
  query: z.string().check(textLimit(60)),
  state: NumberStateCode.optional(),
});
export type NumberSearchRequest = z.infer<typeof NumberSearchRequest>;

export type ParsedNumberSearch = NumberSearchRequest & {
  /** The digits that the numbers found should show; empty where none were asked for. */
  readonly matchedDigits: string;
};

/**
 * Mode and query may be left out of the input; parseNumberSearch fills in browse and an empty
 * term.
 */
const NumberSearchInput = NumberSearchRequest.partial({ mode: true, query: true });

/** The search that an input asks for, its term tidied; throws `LiveError`. */
export function parseNumberSearch(value: unknown): ParsedNumberSearch {
  const input = decode(NumberSearchInput, value);
  if (!input) throw refused(400, 'Choose a country and valid search type.');
  const { country, mode = 'browse', state } = input;
  const term = (input.query ?? '').trim();
  // An empty state is falsy, so it passes in any mode and country and is left out of the result
  // below.
  if (state && !(mode === 'place' && (country === 'US' || country === 'CA'))) {
    throw refused(400, 'State search is available for US and Canadian places.');
  }
  return { country, mode, ...searchTerm[mode](term, state), ...(state && { state }) };
}

type SearchTerm = Pick<ParsedNumberSearch, 'query' | 'matchedDigits'>;

const searchTerm: Record<NumberSearchMode, (term: string, state?: string) => SearchTerm> = {
  browse(term) {
    if (term !== '') throw refused(400, 'Choose how to search this term.');
    return { query: '', matchedDigits: '' };
  },
  digits(term) {
    const digits = term.replace(/\D/g, '');
    // The pattern limits the typed text, separators included, and the counts limit the digits.
    // Both are needed: "+1" fits the pattern but has one digit.
    if (!/^[\d\s()+.-]{2,30}$/.test(term) || digits.length < 2 || digits.length > 15) {
      throw refused(400, 'Enter 2 to 15 digits.');
    }
    return { query: digits, matchedDigits: digits };
  },
  word(term) {
    if (!/^[A-Za-z]{2,12}$/.test(term)) throw refused(400, 'Enter a word of 2 to 12 letters.');
    return { query: term.toUpperCase(), matchedDigits: wordToKeypadDigits(term) };
  },
  place(term, state) {
    // A place search may leave the term empty only when a state narrows it.
    const wholeState = state && term === '';
    // \p{M} admits accents written as separate combining marks. Digits aren't allowed, so "Sector
    // 7" is refused.
    if (!wholeState && !/^[\p{L}\p{M} .'’-]{2,60}$/u.test(term)) {
      throw refused(400, 'Enter a city or region name.');
    }
    return { query: term, matchedDigits: '' };
  },
};

/** The keypad digit of each letter from A to Z. */
const keypadDigits = '22233344455566677778889999';

export function wordToKeypadDigits(text: string): string {
  // Characters outside A to Z are dropped, not refused. "hello" becomes HELLO and then 43556: H is
  // the letter at index 7, where keypadDigits has a 4.
  return text
    .toUpperCase()
    .replace(/[^A-Z]/g, '')
    .replace(/./g, (letter) => keypadDigits.charAt(letter.charCodeAt(0) - 'A'.charCodeAt(0)));
}
