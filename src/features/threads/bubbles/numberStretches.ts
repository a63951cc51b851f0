import { resolveContactNumber, vizezNumberForms } from '@/domain';
import { digitsOf } from '@/presentation';

export type Stretch = { index: number; text: string };

/** With all that may stand between its digits. */
const LONGEST_NUMBER = 30;

const group = /\+?\d+/g;
/** Cards and bank accounts: eight of their digits pass for a number in many countries. */
const fours = /\d{4}([ -])\d{4}\1\d{4}\1\d/;

/**
 * The phone numbers in a run of digits, which may begin with a postcode or end with opening hours.
 * The first of the countries that has any decides.
 */
export function numberStretches(run: string, countries: readonly string[]): Stretch[] {
  if (fours.test(run)) return [];
  for (const country of countries) {
    const found = stretchesIn(run, country);
    if (found.length > 0) return found;
  }
  return [];
}

function stretchesIn(run: string, country: string): Stretch[] {
  const groups = [...run.matchAll(group)].map((match) => ({
    start: match.index,
    end: match.index + match[0].length,
  }));
  const found: Stretch[] = [];
  let taken = 0;
  for (const { start } of groups) {
    if (start < taken) continue;
    const texts = groups
      .filter(({ end }) => end > start && end - start <= LONGEST_NUMBER)
      .map(({ end }) => run.slice(start, end));
    const text = texts.findLast((one) => isNumber(one, country, one === run));
    if (!text) continue;
    found.push({ index: start, text });
    taken = start + text.length;
  }
  return found;
}

function isNumber(text: string, country: string, isWhole: boolean): boolean {
  const digits = digitsOf(text);
  if (digits.length < 7 || digits.length > 15) return false;
  const number = resolveContactNumber(text.startsWith('+') ? `+${digits}` : digits, country);
  return number !== undefined && (isWhole || isWrittenAs(text, number));
}

/**
 * Whether digits are grouped as those of the number are. Otherwise the end of a foreign number may
 * pass for one: "0044 20 7946 0958" for one in Maine.
 */
function isWrittenAs(text: string, number: string): boolean {
  const { national, international } = vizezNumberForms(number);
  const starts = groupStarts(text);
  return [national, international]
    .map(groupStarts)
    .some((usual) => starts[0] === usual[0] && starts.every((start) => usual.includes(start)));
}

/** By how many digits there are from each on. */
const groupStarts = (text: string) =>
  [...text.matchAll(group)].map(({ index }) => digitsOf(text.slice(index)).length);
