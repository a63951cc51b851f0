import { View } from 'react-native';
import type { LineMark } from '@/presentation';
import { accountTileFill, accountTileInk, DynamicText, Glyph, useTokens } from '@/ui';

type MarkLook = Pick<LineMark, 'glyph' | 'tone' | 'account'>;

/** A line's glyph in its tone, or the initial of the shared account that it belongs to. */
export function LineMarkGlyph({ mark, size = 13 }: { mark: MarkLook; size?: number }) {
  const { colors } = useTokens();
  if (!mark.account) {
    return <Glyph name={mark.glyph} filled size={size} color={colors[mark.tone]} />;
  }
  const side = Math.round(size * 1.45);
  return <AccountTile account={mark.account} side={side} letter={Math.round(side * 0.5)} />;
}

/** The mark in a chip or a menu, where a tile keeps one size. */
export function ComposeLineMark({ mark, glyph = 18 }: { mark: MarkLook; glyph?: number }) {
  const { colors } = useTokens();
  if (mark.account) return <AccountTile account={mark.account} side={18} letter={10} />;
  return <Glyph {...lineIcon(mark.glyph)} size={glyph} color={colors[mark.tone]} />;
}

export const lineIcon = (glyph: LineMark['glyph']) => ({ name: glyph, filled: glyph !== 'flight' });

type AccountTileProps = { account: NonNullable<LineMark['account']>; side: number; letter: number };

function AccountTile({ account, side, letter }: AccountTileProps) {
  return (
    <View
      aria-hidden
      style={{
        width: side,
        height: side,
        borderRadius: Math.round(side * 0.3),
        alignItems: 'center',
        justifyContent: 'center',
        backgroundColor: accountTileFill(account.color),
      }}
    >
      <DynamicText
        allowFontScaling={false}
        numberOfLines={1}
        style={{ color: accountTileInk, fontSize: letter, fontWeight: '600' }}
      >
        {account.initial}
      </DynamicText>
    </View>
  );
}
