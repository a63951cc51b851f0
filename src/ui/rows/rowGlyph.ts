/*
 * Builds lookup tables from other icon vocabularies once, when the module loads, and resolves a
 * row's glyph against them. A glyph's own name comes first, then `symbol`, then `icon`.
 */
import { glyphs, type GlyphName } from '../glyphs/glyphs';
import { iconGlyphs } from '../glyphs/iconGlyphs';
import type { ColorRole } from '../theme/colorRoles';

/** A row's glyph, by its own name or by that of another icon vocabulary. */
export type RowGlyph = {
  glyph?: GlyphName;
  filled?: boolean;
  symbol?: string;
  icon?: string;
  tone?: ColorRole;
  /** Overrides the rest. */
  material?: { glyph?: GlyphName; tone?: ColorRole };
};

export type ResolvedGlyph = { name: GlyphName; filled: boolean };

const symbolGlyphs = new Map<string, GlyphName>();
const webGlyphs = new Map<string, GlyphName>();
for (const [key, { sf, sfFilled, web, webFilled }] of Object.entries(glyphs)) {
  const name = key as GlyphName;
  // The first glyph to claim an alias keeps it, so the order of `glyphs` matters where two share
  // one.
  for (const alias of [sfFilled, sf]) if (!symbolGlyphs.has(alias)) symbolGlyphs.set(alias, name);
  for (const alias of [webFilled, web]) if (!webGlyphs.has(alias)) webGlyphs.set(alias, name);
}

/**
 * Here the last entry for a key wins, the opposite of the loop above: `iconGlyphs` overrides the
 * web names, and the two written out override both.
 */
const iconNames = new Map<string, GlyphName>([
  ...webGlyphs,
  ...Object.entries(iconGlyphs),
  ['help', 'help'],
  ['people-circle', 'group'],
]);

export function resolveRowGlyph({
  glyph,
  filled = true,
  symbol = '',
  icon = '',
}: RowGlyph): ResolvedGlyph | undefined {
  if (glyph) return { name: glyph, filled };
  const name = symbolGlyphs.get(symbol) ?? iconNames.get(icon);
  return name && { name, filled: true };
}

export function resolveMaterialGlyph(glyph: RowGlyph): {
  resolved: ResolvedGlyph | undefined;
  tone: ColorRole | undefined;
} {
  const { material, tone } = glyph;
  return {
    resolved: material?.glyph ? { name: material.glyph, filled: true } : resolveRowGlyph(glyph),
    tone: material?.tone ?? tone,
  };
}
