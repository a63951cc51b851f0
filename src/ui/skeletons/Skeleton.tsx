/*
 * Draws grey placeholder blocks in the theme's fill colour, singly or as list rows, and wraps rows
 * in one labelled progress bar, so that a screen reader doesn't walk through the shapes.
 */
import type { ReactNode } from 'react';
import { View, type DimensionValue } from 'react-native';
import { useTokens } from '../theme';

export type SkeletonBlockProps = { width: DimensionValue; height: number; radius?: number };

/** Stands where something will be once it has loaded. */
export function SkeletonBlock({ width, height, radius = 6 }: SkeletonBlockProps) {
  const { colors } = useTokens();
  return <View style={{ width, height, borderRadius: radius, backgroundColor: colors.fill }} />;
}

/** Blocks that a screen reader meets as one thing that is loading. */
export function Skeleton({ label, children }: { label: string; children: ReactNode }) {
  // The outer view carries the label and the role; the inner one hides whatever is drawn inside.
  return (
    <View accessible role="progressbar" aria-label={label}>
      <View aria-hidden>{children}</View>
    </View>
  );
}

export type SkeletonRowsProps = {
  count?: number;
  rowHeight?: number;
  /** Its size; 0 for rows without one. */
  avatar?: number;
  label?: string;
  /** Drawn above the rows. */
  children?: ReactNode;
};

/**
 * Widths of the upper and the lower bar of a row, varied so that rows look like text of different
 * lengths.
 */
const barWidths = [
  ['58%', '82%'],
  ['44%', '70%'],
  ['66%', '76%'],
  ['50%', '64%'],
] as const;

export function SkeletonRows({
  count = 4,
  rowHeight = 72,
  avatar = 40,
  label = 'Loading',
  children,
}: SkeletonRowsProps) {
  const { space } = useTokens();
  const row = {
    height: rowHeight,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    paddingHorizontal: space.lg,
  } as const;
  // The children stand inside the skeleton, so they are hidden from screen readers like the rows.
  return (
    <Skeleton label={label}>
      {children}
      {Array.from({ length: count }, (_, place) => {
        // The remainder starts the pairs over: row 5 takes pair 1, 44% and 70%. It stays within
        // the list, which is why the `!` holds.
        const [first, second] = barWidths[place % barWidths.length]!;
        // Half the size as radius makes the avatar a circle: 40 gives 20.
        return (
          <View key={place} style={row}>
            {avatar > 0 && <SkeletonBlock width={avatar} height={avatar} radius={avatar / 2} />}
            <View style={{ flex: 1, gap: space.sm }}>
              <SkeletonBlock width={first} height={12} />
              <SkeletonBlock width={second} height={10} />
            </View>
          </View>
        );
      })}
    </Skeleton>
  );
}
