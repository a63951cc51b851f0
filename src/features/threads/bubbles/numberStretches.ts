import { nationalPart, resolveContactNumber, vizezNumberForms } from '@/domain';
import { digitsOf } from '@/presentation';

export type Stretch = { index: number; text: string };

/** With all that may stand between its digits. */
const LONGEST_NUMBER = 30;
/** A longer run is a table: to read each of its stretches would hold up the conversation. */
const LONGEST_RUN = 60;

const group = /\+?\d+/g;
/** Digits that a dash ties to those beside them are a part of something, of an order's id say. */
const start = /(?<![\d+]|\d[\u2011-])\+?\d/g;
const end = /\d(?!\d|[\u2011-]\d)/g;
/** Cards and bank accounts: eight of their digits pass for a number in many countries. */
const fours = /\d{4}([ -])\d{4}\1\d{4}\1\d/;

/**
 * The phone numbers in a run of digits, which may begin with a postcode or end with opening hours.
 * The first of the countries that has any decides.
 */
export function numberStretches(run: string, countries: readonly string[]): Stretch[] {
  if (run.length > LONGEST_RUN || fours.test(run)) return [];
  for (const country of countries) {
    const found = stretchesIn(run, country);
    if (found.length > 0) return found;
  }
  // Many group a number in a way of their own, "0207 946 0958". Then it has to come first.
  const texts = textsFrom(0, run);
  for (const country of countries) {
    const text = texts.findLast((one) => isComplete(one, numberIn(one, country)));
    if (text) return [{ index: 0, text }];
  }
  return [];
}

function stretchesIn(run: string, country: string): Stretch[] {
  const found: Stretch[] = [];
  let taken = 0;
  for (const { index } of run.matchAll(start)) {
    if (index < taken) continue;
    const text = textsFrom(index, run).findLast((one) => {
      const number = numberIn(one, country);
      if (!number) return false;
      return (one === run && isComplete(one, number)) || isWrittenAs(one, number);
    });
    if (!text) continue;
    found.push({ index, text });
    taken = index + text.length;
  }
  return found;
}

/** What may be a number from there on, the shortest first. */
function textsFrom(index: number, run: string): string[] {
  return [...run.matchAll(end)]
    .filter((last) => last.index > index && last.index - index < LONGEST_NUMBER)
    .map((last) => run.slice(index, last.index + 1))
    .filter((text) => {
      const { length } = digitsOf(text);
      return length >= 7 && length <= 15;
    });
}

function numberIn(text: string, country: string): string | undefined {
  const digits = digitsOf(text);
  return resolveContactNumber(text.startsWith('+') ? `+${digits}` : digits, country);
}

/** Whether a text has all digits of the number, the zero before them too: a postcode lacks it. */
function isComplete(text: string, number: string | undefined): boolean {
  const { trunk = '', national = '' } = nationalPart(digitsOf(number ?? '')) ?? {};
  return national !== '' && digitsOf(text).length >= trunk.length + national.length;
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
    .some((usual) => starts[0] === usual[0] && starts.every((one) => usual.includes(one)));
}

/** By how many digits there are from each on. */
const groupStarts = (text: string) =>
  [...text.matchAll(group)].map(({ index }) => digitsOf(text.slice(index)).length);
