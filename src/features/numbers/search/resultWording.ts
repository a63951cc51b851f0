/*
 * Turns one search result into the short texts that a list or a comparison shows: the number cut
 * around its match, its type, its place, what it can do and why it was found. The reason for the
 * match is worked out once, in matchReason, and both resultDetail and numberFacts build on it.
 * Nothing is stored between calls.
 */
import { formatVizezNumber, wordToKeypadDigits, type NumberDiscoveryResult } from '@/domain';
import { capitalized, digitsOf, joinPresent } from '@/presentation';

/**
 * Joined in this order, the three parts give the whole shown number again.
 */
export type NumberParts = { before: string; match: string; after: string };

/** The number as it is shown, cut around the last place where the token's digits stand in it. */
export function matchedNumberParts(number: string, token: string): NumberParts {
  const shown = formatVizezNumber(number);
  // Separators may stand between the digits: 5550 becomes 5\D*5\D*5\D*0, which finds "555-0" in
  // "(415) 555-0101". A token without digits skips the search, as an empty pattern would match
  // everywhere.
  const digits = digitsOf(token);
  const found =
    digits && [...shown.matchAll(new RegExp(digits.split('').join('\\D*'), 'g'))].at(-1);
  if (!found) return { before: shown, match: '', after: '' };
  const [match] = found;
  const after = shown.slice(found.index + match.length);
  return { before: shown.slice(0, found.index), match, after };
}

/**
 * The digits to mark in the number. A word is marked by its keys, so CALL gives 2255, while a word
 * token that already holds a digit is used as it is.
 */
export function highlightedDigits({ match: { kind, token } }: NumberDiscoveryResult): string {
  if (kind === 'digits') return token;
  if (kind !== 'word') return '';
  return /\d/.test(token) ? token : wordToKeypadDigits(token);
}

/**
 * Looked up by the lower-cased type with its separators still in it, hence the two spellings of
 * toll-free.
 */
const typeNames = new Map([
  ['local', 'Local'],
  ['mobile', 'Mobile'],
  ['national', 'National'],
  ['toll-free', 'Toll-free'],
  ['toll_free', 'Toll-free'],
]);

export function numberTypeName(type: string): string {
  const spaced = type.replace(/[_-]+/g, ' ').trim();
  // A type that isn't listed is shown with spaces, as "Shared cost" for shared_cost, and an empty
  // one as "Number".
  return typeNames.get(type.toLowerCase()) ?? (capitalized(spaced) || 'Number');
}

export function numberPlace({ locality, state }: { locality: string; state?: string }): string {
  return joinPresent([locality, state], ', ');
}

export function capabilityText({ voice, sms }: NumberDiscoveryResult['capabilities']): string {
  if (voice) return sms ? 'Calls + texts' : 'Calls only';
  return sms ? 'Texts only' : 'Calls and texts unconfirmed';
}

export function resultDetail(result: NumberDiscoveryResult): string {
  // Browsing gives no reason for a match, so the place stands in for it.
  const why = matchReason(result) || numberPlace(result);
  return joinPresent([numberTypeName(result.numberType), why, abilitiesLine(result)]);
}

/** All that may set a number apart from another, its place first. */
export function numberFacts(result: NumberDiscoveryResult): string[] {
  const reason = matchReason(result);
  // "In Washington" would only repeat the place, which is listed already.
  const beyondPlace = reason === `In ${result.locality}` ? '' : reason;
  const type = numberTypeName(result.numberType);
  return [numberPlace(result), beyondPlace, type, abilitiesLine(result)].filter(Boolean);
}

function abilitiesLine({ addressRequirements, capabilities }: NumberDiscoveryResult): string {
  return addressRequirements === 'none' ? capabilityText(capabilities) : 'Needs an address';
}

function matchReason({ number, locality, match }: NumberDiscoveryResult): string {
  const { token } = match;
  switch (match.kind) {
    case 'word':
      return `Spells ${token}`;
    case 'place':
      return locality && !match.approximate ? `In ${locality}` : `Near ${token}`;
    case 'digits': {
      const digits = digitsOf(number);
      if (digits.endsWith(token)) return `Ends in ${token}`;
      // The two positions may overlap: 5555 holds 555 twice.
      return digits.indexOf(token) < digits.lastIndexOf(token) ? `${token} twice` : `Has ${token}`;
    }
    case 'browse':
      return '';
  }
}
