import { type TextStyle, View } from 'react-native';
import type { AccountSummary } from '@/data';
import { accountMark } from '@/presentation';
import { accountTileFill, accountTileInk, DynamicText, useTokens } from '@/ui';

export type MarkedAccount = Pick<AccountSummary, 'id' | 'name' | 'kind'>;

type AccountTileProps = { account: MarkedAccount; size: number; initialStyle: TextStyle };

/** A shared account's initial on its colour. */
export function AccountTile({ account, size, initialStyle }: AccountTileProps) {
  const { initial, tone } = accountMark(account);
  return (
    <View
      aria-hidden
      style={{
        width: size,
        height: size,
        borderRadius: Math.round(size * 0.29),
        alignItems: 'center',
        justifyContent: 'center',
        backgroundColor: accountTileFill(tone),
      }}
    >
      <DynamicText
        allowFontScaling={false}
        style={[initialStyle, { color: accountTileInk, fontWeight: '600' }]}
      >
        {initial}
      </DynamicText>
    </View>
  );
}

/** The same, where it leads a tile of a list. */
export function MaterialAccountTile({ account }: { account: MarkedAccount }) {
  return <AccountTile account={account} size={40} initialStyle={useTokens().type.titleMedium} />;
}
