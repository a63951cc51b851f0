/*
 * Draws a small section heading with an optional caption at the far end, both on one baseline.
 */
import { memo } from 'react';
import { View } from 'react-native';
import { T, useTokens } from '@/ui';

type Props = { title: string; caption?: string };

/**
 * An empty caption counts as none. A long one shrinks and is cut to a single line, so that the
 * title beside it keeps its width. Both props are strings, so `memo` compares them by value.
 */
export const HomeSectionTitle = memo(function HomeSectionTitle({ title, caption }: Props) {
  const { space } = useTokens();
  return (
    <View
      style={{
        flexDirection: 'row',
        alignItems: 'baseline',
        justifyContent: 'space-between',
        gap: space.md,
        paddingTop: 18,
        paddingBottom: space.sm,
        paddingHorizontal: space.xxxl,
      }}
    >
      <T variant="titleSmall" weight="600" color="tintText" role="heading">
        {title}
      </T>
      {caption ? (
        <T
          variant="bodySmall"
          color="labelSecondary"
          tabular
          numberOfLines={1}
          style={{ flexShrink: 1 }}
        >
          {caption}
        </T>
      ) : null}
    </View>
  );
});
