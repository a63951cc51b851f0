import { StyleSheet, View } from 'react-native';
import { AccountMark, accountMarkSize } from '@/features/account-switcher';
import type { MarkedAccount } from '@/features/settings-kit';
import { T } from '@/ui';

export type Heading = { title: string; subtitle: string; account?: MarkedAccount };

/** A page's title, over whose settings they are. */
export function LineHeaderTitle({ title, subtitle, account }: Heading) {
  return (
    <View accessible role="heading" aria-label={`${title}, ${subtitle}`} style={styles.shrinking}>
      <T variant="titleLarge" numberOfLines={1} align="left">
        {title}
      </T>
      <View style={styles.line}>
        {account && <AccountMark account={account} size={accountMarkSize.row} />}
        <T
          variant="bodyMedium"
          color="labelSecondary"
          tabular
          numberOfLines={1}
          style={styles.shrinking}
        >
          {subtitle}
        </T>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  shrinking: { flexShrink: 1, minWidth: 0 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
});
