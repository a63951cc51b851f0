/*
 * Lays out a titled block: a header row with an optional action at its end, and the content below.
 */
import type { PropsWithChildren, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { T, useTokens } from '@/ui';
import { sheetType } from './sheetType';

/**
 * The action's margins make up the difference: a touch target of 48 gets (28 - 48) / 2 = -10 above
 * and below, and so takes up 28.
 */
const HEADER_HEIGHT = 28;

export function Section({
  title,
  action,
  children,
}: PropsWithChildren<{ title: string; action?: ReactNode }>) {
  const { space, touchTarget } = useTokens();
  return (
    <View style={{ gap: space.md }}>
      <View style={styles.header}>
        <T variant={sheetType.heading} role="heading" style={styles.title}>
          {title}
        </T>
        {/* Its touch target overhangs the row, so that the title stays put when the action goes. */}
        <View style={{ marginVertical: (HEADER_HEIGHT - touchTarget) / 2 }}>{action}</View>
      </View>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  header: { minHeight: HEADER_HEIGHT, flexDirection: 'row', alignItems: 'center' },
  title: { flex: 1 },
});
