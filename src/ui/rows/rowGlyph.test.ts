/*
 * Pins down the order in which a glyph's several names are tried, and what becomes of its fill and
 * tone.
 */
import { resolveMaterialGlyph, resolveRowGlyph, type RowGlyph } from './rowGlyph';

test.each<[RowGlyph, string | undefined]>([
  [{ glyph: 'work', symbol: 'vizez.fill' }, 'work'],
  [{ symbol: 'vizez.fill', icon: 'star' }, 'call'],
  [{ symbol: 'unknown', icon: 'star' }, 'star'],
  // Known to two tables, which differ.
  [{ icon: 'ellipsis-horizontal' }, 'more_vert'],
  [{ icon: 'document-text' }, 'receipt_long'],
  [{ icon: 'people-circle' }, 'group'],
  [{ tone: 'tint' }, undefined],
])('%j is the glyph %s', (glyph, name) => {
  expect(resolveRowGlyph(glyph)?.name).toBe(name);
});

// An icon's name finds a glyph but never its fill, so `filled: false` is ignored there.
test('only a glyph by its own name may be an outline', () => {
  expect(resolveRowGlyph({ glyph: 'work', filled: false })?.filled).toBe(false);
  expect(resolveRowGlyph({ icon: 'star-outline', filled: false })?.filled).toBe(true);
});

// The Material part sets a glyph but no tone, so the name changes to 'home' and the tone stays
// 'lineWork'.
test('what is set for Material holds, part by part', () => {
  expect(
    resolveMaterialGlyph({ glyph: 'work', tone: 'lineWork', material: { glyph: 'home' } }),
  ).toEqual({ resolved: { name: 'home', filled: true }, tone: 'lineWork' });
});
