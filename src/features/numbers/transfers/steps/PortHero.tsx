/*
 * A card that shows the number being moved in large type with its line name below. An order's
 * label wins over the one in the flow, which is used while there is no order or it has no label. A
 * long number shrinks to 60% at the least to stay on one line.
 */
import { StyleSheet, View } from 'react-native';
import { Glyph, T, useTokens } from '@/ui';
import type { PortFlow } from '../flow/usePortFlow';

const line = { color: 'onYouSoft', align: 'center' } as const;

export function PortHero({ flow }: { flow: PortFlow }) {
  const { colors } = useTokens();
  return (
    <View style={[styles.card, { backgroundColor: colors.youSoft }]}>
      <Glyph name="swap_horiz" size={36} color={colors.onYouSoft} />
      <T {...line} variant="labelMedium">
        YOUR NUMBER
      </T>
      <T
        {...line}
        variant="displaySmall"
        tabular
        numberOfLines={1}
        adjustsFontSizeToFit
        minimumFontScale={0.6}
        style={{ alignSelf: 'stretch' }}
      >
        {flow.formattedNumber}
      </T>
      <T {...line}>{flow.order?.label ?? flow.label}</T>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { alignItems: 'center', gap: 4, padding: 24, borderRadius: 28 },
});
