import { PersonAvatar } from '@/features/call';
import { AccountTile, type MarkedAccount } from '@/features/settings-kit';

export const accountMarkSize = { row: 18, bar: 28, list: 40 };
export const defaultAccountMarkSize = accountMarkSize.list;

type AccountMarkProps = { account: MarkedAccount; personName?: string; size?: number };

/** Stands for an account wherever it is named: the person for Personal, a tile for a shared one. */
export function AccountMark({
  account,
  personName,
  size = defaultAccountMarkSize,
}: AccountMarkProps) {
  if (account.kind === 'personal') return <PersonAvatar name={personName || 'Me'} size={size} />;
  const initial = { fontSize: Math.round(size * 0.5), lineHeight: Math.round(size * 0.6) };
  return <AccountTile account={account} size={size} initialStyle={initial} />;
}
