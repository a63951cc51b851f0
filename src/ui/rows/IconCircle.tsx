/*
 * Draws the circle in two steps: the glyph settles a name and a tone, and the tone then settles
 * the colours of circle and ink. A glyph that resolves to nothing leaves the circle empty.
 */
import { ShapeFace } from '../avatars';
import { Glyph } from '../glyphs';
import { useTokens } from '../theme';
import { materialTonal } from './materialTonal';
import { resolveMaterialGlyph, type RowGlyph } from './rowGlyph';
import type { RowModel } from './rowRules';

/** A row's glyph in a circle of its tone. */
export function IconCircle({
  glyph,
  variant,
  inactive,
  glyphSize = 24,
}: { glyph: RowGlyph; glyphSize?: number } & Pick<RowModel, 'variant' | 'inactive'>) {
  const { hex, material, scheme } = useTokens();
  const { resolved, tone = 'labelSecondary' } = resolveMaterialGlyph(glyph);
  // An 'add' row is tinted whatever tone its glyph asks for, even one set for Material.
  const role = variant === 'add' ? 'tint' : tone;
  const { container, ink } = materialTonal(role, material, scheme, hex[role], inactive);
  return (
    <ShapeFace shape="circle" size={40} color={container}>
      {resolved && <Glyph {...resolved} size={glyphSize} color={ink} />}
    </ShapeFace>
  );
}
