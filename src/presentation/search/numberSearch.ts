import { isInternationalNumber, nationalPart, numberText } from '@/domain';
import { digitsOf } from '../words/phrases';

/** Whether a text holds nothing but what numbers are written with. */
export const writtenLikeANumber = (text: string) => /^[\d\s()+.-]+$/.test(text);

/** With fewer, a query that begins with a calling code would find half an address book. */
const FEWEST_NATIONAL_DIGITS = 4;
const SAVED_WITHOUT_CODE = '#';
const leadingZeros = /^0+/;

/**
 * A query that is taken for a number; without digits it isn't one. `national` is what numbers begin
 * with that are saved without the calling code that was typed.
 */
export type NumberQuery = { digits: string; national: string };

export function numberQuery(typed: string): NumberQuery {
  const text = numberText(typed);
  const digits = writtenLikeANumber(text) ? digitsOf(text) : '';
  // North America dials its calling code within the country, too, and then without the "+".
  const part = /^[+1]/.test(text) ? nationalPart(digits) : undefined;
  if (!part) return { digits, national: '' };
  const { code, national } = part;
  const isEnough = national.length >= FEWEST_NATIONAL_DIGITS;
  return { digits: code + national, national: isEnough ? national.replace(leadingZeros, '') : '' };
}

/** A number's digits as it is saved, and as its own country writes it. */
export function writtenDigits(number: string): string {
  const digits = digitsOf(numberText(number));
  const part = isInternationalNumber(number) ? nationalPart(digits) : undefined;
  if (!part) return digits;
  const { code, trunk, national } = part;
  return trunk ? `${code}${national} ${trunk}${national}` : code + national;
}

/** All by which `holdsNumber` finds a number. */
export function searchDigits(number: string): string {
  const digits = writtenDigits(number);
  if (isInternationalNumber(number)) return digits;
  return `${digits}${SAVED_WITHOUT_CODE}${digits.replace(leadingZeros, '')}`;
}

/** Whether one of the numbers whose `searchDigits` these are is meant. */
export function holdsNumber(saved: string, { digits, national }: NumberQuery): boolean {
  return (
    saved.includes(digits) || (national !== '' && saved.includes(SAVED_WITHOUT_CODE + national))
  );
}
