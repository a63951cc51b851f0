/*
 * Draws the bar with a page's actions, laid over the foot of the scrolling content. Because it
 * takes no room in the layout, it reports its measured height through `onHeight`, for the page to
 * pad its content by. In return it is told by `raised` whether content lies beneath it, which
 * changes its colours but not its size, so the two can't set each other off.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Foot, useTokens } from '@/ui';
import { OnboardingActions, type OnboardingActionsProps } from './OnboardingActions';
import { useScaffoldColumn } from './useScaffoldColumn';

export type BarContent = OnboardingActionsProps & {
  /** Stands above the actions. */
  accessory?: ReactNode;
};

type ScaffoldBarProps = BarContent & { raised: boolean; onHeight: (height: number) => void };

/** It looks like the page itself until something scrolls beneath it. */
export function ScaffoldBar({ accessory, raised, onHeight, ...actions }: ScaffoldBarProps) {
  const { colors, material, scheme, space } = useTokens();
  // The larger of the inset and `space.lg` is used, not their sum, and 8 is added. If `space.lg`
  // is 16, an inset of 34 gives 42 and no inset gives 24.
  const { bottom } = useSafeAreaInsets();
  const column = useScaffoldColumn();
  const surface = scheme === 'dark' ? material.surfaceContainer : material.surfaceContainerHigh;
  return (
    <View
      onLayout={({ nativeEvent }) => onHeight(nativeEvent.layout.height)}
      style={[
        styles.bar,
        {
          paddingBottom: Math.max(bottom, space.lg) + 8,
          backgroundColor: raised ? surface : colors.groupedBackground,
          // Always there: a border that came and went would change the height that decides on it.
          borderTopColor: raised ? material.outlineVariant : 'transparent',
        },
      ]}
    >
      <Foot />
      <View style={{ ...column, gap: space.md, pointerEvents: 'box-none' }}>
        {accessory}
        <OnboardingActions {...actions} />
      </View>
    </View>
  );
}

/**
 * With 'box-none' the bar's empty parts let touches through to the content it covers, while its
 * buttons still take theirs.
 */
const styles = StyleSheet.create({
  bar: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    paddingTop: 12,
    borderTopWidth: 2 * StyleSheet.hairlineWidth,
    pointerEvents: 'box-none',
  },
});
