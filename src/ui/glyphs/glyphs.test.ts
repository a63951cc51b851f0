/*
 * Keeps the glyphs and their drawings in step, and pins which glyph wins a shared name.
 */
import { glyphs, type GlyphName } from './glyphs';
import { materialSymbols } from './materialSymbols';

test('every glyph has its drawing', () => {
  // Arrays are compared in order, so both tables must list their glyphs in the same sequence.
  expect(Object.keys(materialSymbols)).toEqual(Object.keys(glyphs));
});

test.each([
  ['sf', 'checkmark.circle', 'task_alt'],
  ['sf', 'arrow.left.arrow.right', 'compare_arrows'],
  ['sf', 'ellipsis', 'more_vert'],
  ['webFilled', 'document-text', 'receipt_long'],
] as const)('of the glyphs whose %s name is %s, %s comes first', (vocabulary, name, glyph) => {
  const names = Object.keys(glyphs) as GlyphName[];
  expect(names.find((candidate) => glyphs[candidate][vocabulary] === name)).toBe(glyph);
});
