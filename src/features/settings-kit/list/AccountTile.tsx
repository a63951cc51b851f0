import type { TextStyle } from 'react-native';
import type { AccountSummary } from '@/data';
import { accountMark } from '@/presentation';
import { InitialTile, useTokens } from '@/ui';

export type MarkedAccount = Pick<AccountSummary, 'id' | 'name' | 'kind'>;

type AccountTileProps = { account: MarkedAccount; size: number; initialStyle: TextStyle };

/** A shared account's initial on its colour. */
export function AccountTile({ account, size, initialStyle }: AccountTileProps) {
  const { initial, tone } = accountMark(account);
  return <InitialTile initial={initial} color={tone} size={size} textStyle={initialStyle} />;
}

/** The same, where it leads a tile of a list. */
export function MaterialAccountTile({ account }: { account: MarkedAccount }) {
  return <AccountTile account={account} size={40} initialStyle={useTokens().type.titleMedium} />;
}
