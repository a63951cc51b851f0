export { Glyph, type GlyphProps } from './Glyph';
export { glyphs, type GlyphName } from './glyphs';
export { filledIcons, iconGlyphs, type IconName } from './iconGlyphs';
export { materialSymbols } from './materialSymbols';
