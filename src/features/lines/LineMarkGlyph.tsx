import type { LineMark } from '@/presentation';
import { Glyph, InitialTile, useTokens } from '@/ui';

type MarkLook = Pick<LineMark, 'glyph' | 'tone' | 'account'>;

/** A line's glyph in its tone, or the initial of the shared account that it belongs to. */
export function LineMarkGlyph({ mark, size = 13 }: { mark: MarkLook; size?: number }) {
  const { colors } = useTokens();
  if (!mark.account) {
    return <Glyph name={mark.glyph} filled size={size} color={colors[mark.tone]} />;
  }
  const side = Math.round(size * 1.45);
  return (
    <InitialTile {...mark.account} size={side} textStyle={{ fontSize: Math.round(side * 0.5) }} />
  );
}

/** The mark in a chip or a menu, where a tile keeps one size. */
export function ComposeLineMark({ mark, glyph = 18 }: { mark: MarkLook; glyph?: number }) {
  const { colors } = useTokens();
  if (mark.account) return <InitialTile {...mark.account} size={18} textStyle={{ fontSize: 10 }} />;
  return <Glyph {...lineIcon(mark.glyph)} size={glyph} color={colors[mark.tone]} />;
}

export const lineIcon = (glyph: LineMark['glyph']) => ({ name: glyph, filled: glyph !== 'flight' });
