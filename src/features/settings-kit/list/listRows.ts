/*
 * Flattens sections into keyed rows in the order they are drawn: header or gap, items, footer,
 * error.
 */
import type { Place, SettingsItem, SettingsSection } from './settingsItems';

/**
 * Stands beneath every row, gaps among them.
 */
export const rowSpacing = 2;

export type ListRow = { key: string } & (
  | { part: 'header' | 'footer' | 'error'; text: string }
  | { part: 'gap'; height: number }
  | { part: 'item'; item: SettingsItem; place: Place }
);

/** The sections as one run of rows, which a lazy list can draw. */
export function listRows(sections: readonly SettingsSection[]): ListRow[] {
  const rows: ListRow[] = [];
  sections.forEach(({ id, title, footer, error, gapBefore = 16, items }, sectionIndex) => {
    // Header and gap can share a key, as a section never has both.
    const key = `${id}:header`;
    // A gap of 16 becomes a row of 12, since the row above it and the gap itself each add 2
    // beneath. A first section without a title gets neither.
    if (title) rows.push({ key, part: 'header', text: title });
    else if (sectionIndex > 0) rows.push({ key, part: 'gap', height: gapBefore - 2 * rowSpacing });
    items.forEach((item, index) => {
      // A lone item is both first and last.
      const place = { first: index === 0, last: index === items.length - 1 };
      rows.push({ key: item.id, part: 'item', item, place });
    });
    if (footer) rows.push({ key: `${id}:footer`, part: 'footer', text: footer });
    if (error) rows.push({ key: `${id}:error`, part: 'error', text: error });
  });
  return rows;
}
