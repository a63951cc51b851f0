/*
 * Narrows the settings list to a search: a blank query returns the same array, otherwise sections
 * keep matching rows and empty ones disappear.
 */
import { foldSearchText, joinPresent } from '@/presentation';
import type { RowSection } from './settingsSections';

export function matchesSearch(text: string, query: string): boolean {
  return foldSearchText(text).includes(foldSearchText(query.trim()));
}

/** A section whose title matches stays whole. */
export function filterSettings(sections: RowSection[], query: string): RowSection[] {
  if (query.trim() === '') return sections;
  return sections.flatMap((section) => {
    if (matchesSearch(section.title ?? '', query)) return section;
    // The fields are joined into one text, so a query can run from the end of one into the next.
    const rows = section.rows.filter(({ title, value, supporting, onPage }) =>
      matchesSearch(joinPresent([title, value, supporting, onPage], ' '), query),
    );
    return rows.length > 0 ? { ...section, rows } : [];
  });
}
