import { cutText } from '@/domain';

/** The start of a text, and whether there is more of it. */
export function textExcerpt(text: string, limit: number): { text: string; cut: boolean } {
  if (text.length <= limit) return { text, cut: false };
  return { text: `${cutText(text, limit).trimEnd()}…`, cut: true };
}

/** A summary that is written as a list, of which no item may be cut away. */
export function hasSummaryFacts(text: string): boolean {
  return /(?:^|\n)\s*(?:[-*•]|\d+[.)])\s+\S/.test(text);
}
