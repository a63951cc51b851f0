/*
 * Draws the round marks of the setup cards, giving them all one glyph size, whether the look comes
 * from a line's label and number or is fixed.
 */
import { lineMark } from '@/presentation';
import { IconCircle, type ColorRole, type GlyphName } from '@/ui';

export function LineMarkTile({ label, number }: { label: string; number: string }) {
  const { glyph, tone } = lineMark({ id: number, label, number });
  return <MarkTile glyph={glyph} tone={tone} />;
}

export const CellMarkTile = () => <MarkTile glyph="sim_card" tone="tonal" />;

export function MarkTile(mark: { glyph: GlyphName; tone: ColorRole }) {
  return <IconCircle glyph={mark} glyphSize={22} />;
}
