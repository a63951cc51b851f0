import { digitsOf } from '@/presentation';

export type TextSegment =
  | { kind: 'text'; text: string }
  | { kind: 'url'; text: string; url: string }
  | { kind: 'vizez'; text: string; number: string };

/** Phones write quotes of every shape. */
const link = /\b(?:https?:\/\/|www\.)[^\s<>"'“”„‘’«»]*[^\s<>"'“”„‘’«».,;:!?)\]]/;
/**
 * Address books copy numbers with blanks and dashes at which no line breaks: without these, the end
 * of such a number would pass for a whole one. The hour of "10:30" isn't the end of the number
 * before it.
 */
const number = /\+?\d[\d \u00a0\u202f().\u2011-]{5,}\d(?!\d|:\d)/;
const candidates = new RegExp(`(${link.source})|${number.source}`, 'gi');
/** As 2026-03-04, 04-03-2026, 4.3.2026 or 04.03.26, also with a time behind it. */
const date = /^(?:\d{4}-\d\d-\d\d|\d\d?-\d\d?-(?:19|20)\d\d|\d\d?\.\d\d?\.(?:19|20)?\d\d)(?:\s|$)/;

/** A text as its plain stretches, web addresses and phone numbers. Joined, they are the text. */
export function textSegments(text: string): TextSegment[] {
  const segments: TextSegment[] = [];
  let taken = 0;
  const takePlain = (end: number) => {
    if (end > taken) segments.push({ kind: 'text', text: text.slice(taken, end) });
  };
  for (const match of text.matchAll(candidates)) {
    const segment = match[1] ? addressSegment(match[0]) : numberSegment(match[0]);
    if (!segment) continue;
    takePlain(match.index);
    segments.push(segment);
    taken = match.index + match[0].length;
  }
  takePlain(text.length);
  return segments;
}

function addressSegment(text: string): TextSegment {
  return { kind: 'url', text, url: text.startsWith('www.') ? `https://${text}` : text };
}

function numberSegment(text: string): TextSegment | undefined {
  const digits = digitsOf(text);
  const isDate = date.test(text.replaceAll('\u2011', '-'));
  if (isDate || digits.length < 7 || digits.length > 15) return undefined;
  return { kind: 'vizez', text, number: text.startsWith('+') ? `+${digits}` : digits };
}
