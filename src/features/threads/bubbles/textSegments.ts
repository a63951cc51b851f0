import { digitsOf } from '@/presentation';
import { numberStretches, type Stretch } from './numberStretches';

export type TextSegment =
  | { kind: 'text'; text: string }
  | { kind: 'url'; text: string; url: string }
  | { kind: 'vizez'; text: string; number: string };

/**
 * Phones write quotes of every shape. Chinese and Japanese have no blank behind an address, only
 * marks of their own, from "。" to "！".
 */
const link =
  /\b(?:https?:\/\/|www\.)[^\s<>"'“”„‘’«»\u3001-\u3003\u3008-\u301f\uff01-\uff0f\uff1a-\uff20\uff3b-\uff40\uff5b-\uff64]+(?<![.,;:!?)\]…،؛؟۔।])/;
/**
 * Address books copy numbers with blanks and dashes at which no line breaks: without these, the end
 * of such a number would pass for a whole one. The hour of "10:30" isn't the end of the number
 * before it.
 */
const number = /\+?\d[\d \u00a0\u202f().\u2011-]{5,}\d(?!\d|:\d)/;
const candidates = new RegExp(`(${link.source})|${number.source}`, 'gi');
/** As 2026-03-04, 04-03-2026, 4.3.2026 or 04.03.26, also with a time behind it. */
const date = /^(?:\d{4}-\d\d-\d\d|\d\d?-\d\d?-(?:19|20)\d\d|\d\d?\.\d\d?\.(?:19|20)?\d\d)(?:\s|$)/;

/**
 * A text as its plain stretches, web addresses and phone numbers. Joined, they are the text. The
 * countries are those whose numbers its writer may mean.
 */
export function textSegments(text: string, countries: readonly string[]): TextSegment[] {
  const segments: TextSegment[] = [];
  let taken = 0;
  const takePlain = (end: number) => {
    if (end > taken) segments.push({ kind: 'text', text: text.slice(taken, end) });
  };
  for (const match of text.matchAll(candidates)) {
    const [found, address] = match;
    const links = address ? [{ index: 0, text: address }] : numbersIn(found, countries);
    for (const link of links) {
      const start = match.index + link.index;
      takePlain(start);
      segments.push(address ? addressSegment(address) : numberSegment(link.text));
      taken = start + link.text.length;
    }
  }
  takePlain(text.length);
  return segments;
}

function addressSegment(text: string): TextSegment {
  return { kind: 'url', text, url: text.startsWith('www.') ? `https://${text}` : text };
}

/** Where no country has such a number, it may still be one that is only dialled locally. */
function numbersIn(run: string, countries: readonly string[]): Stretch[] {
  const dated = date.exec(run.replaceAll('\u2011', '-'))?.[0].length ?? 0;
  const stretches = numberStretches(run.slice(dated), countries);
  const { length } = digitsOf(run);
  if (stretches.length === 0 && !dated && length >= 7 && length <= 15) {
    return [{ index: 0, text: run }];
  }
  return stretches.map(({ index, text }) => ({ index: dated + index, text }));
}

function numberSegment(text: string): TextSegment {
  const digits = digitsOf(text);
  return { kind: 'vizez', text, number: text.startsWith('+') ? `+${digits}` : digits };
}
