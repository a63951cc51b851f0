import { cutText } from '@/domain';

/** The parts that are there, as one line. */
export function joinPresent(
  parts: readonly (string | false | undefined)[],
  separator = ' · ',
): string {
  return parts.filter(Boolean).join(separator);
}

/** "1 line", "2 lines". */
export function counted(count: number, noun: string): string {
  return `${count} ${noun}${count === 1 ? '' : 's'}`;
}

export function capitalized(text: string): string {
  return text.charAt(0).toUpperCase() + text.slice(1);
}

export function firstWord(text: string): string {
  return text.trim().split(/\s/, 1)[0] ?? '';
}

/** The first character as a capital. An emoji stays whole. */
export function initialOf(text: string): string {
  const [first = ''] = text;
  return first.toUpperCase();
}

export function digitsOf(text: string): string {
  return text.replace(/\D/g, '');
}

/** Where a row ends after a line or two, a blank line would hide the words behind it. */
export function withoutBreaks(text: string): string {
  return text.replace(/\s+/g, ' ');
}

/** One line of at most `length`. It is cut at a space only where that leaves `shortestCut` of it. */
export function shortLine(text: string, length: number, shortestCut: number): string {
  const line = withoutBreaks(text).trim();
  if (line.length <= length) return line;
  const start = cutText(line, length - 1);
  const space = start.lastIndexOf(' ');
  return `${(space >= shortestCut ? start.slice(0, space) : start).trimEnd()}…`;
}
