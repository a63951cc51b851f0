/*
 * Holds the building blocks of the setup cards: the card surface, a row for a mark with its texts,
 * and the texts about a number. They keep no state and take their colours, spacing and text styles
 * from the theme and `setupType`.
 */
import type { ReactNode } from 'react';
import { View, type ViewProps } from 'react-native';
import { formatVizezNumber } from '@/domain';
import { T, useTokens, type ColorRole, type TypeStyleName } from '@/ui';
import { setupType } from '../steps/setupType';

export function SetupCard({ style, ...view }: ViewProps) {
  const { colors, radius, space } = useTokens();
  const card = { backgroundColor: colors.cell, borderRadius: radius.card, padding: space.lg };
  // The caller's style comes last, so it can override the card's colour, radius or padding.
  return <View {...view} style={[card, style]} />;
}

/** A mark, and beside it what it stands for. */
export function CardRow({ children }: { children: ReactNode }) {
  const { space } = useTokens();
  return (
    <View style={{ flexDirection: 'row', alignItems: 'center', gap: space.lg }}>{children}</View>
  );
}

/**
 * Stays on one line and shrinks to fit, so that a long number isn't broken in two.
 */
export function FittedNumber({ number, variant }: { number: string; variant: TypeStyleName }) {
  return (
    <T variant={variant} tabular numberOfLines={1} adjustsFontSizeToFit>
      {formatVizezNumber(number)}
    </T>
  );
}

type NumberTextsProps = ViewProps & {
  caption: string;
  /**
   * When it is undefined or empty, the line is left out and the caption and detail move together.
   */
  number: string | undefined;
  numberVariant?: TypeStyleName;
  detail: string;
  detailColor?: ColorRole;
};

/** What a number is for, the number, and how it stands. */
export function NumberTexts({
  caption,
  number,
  numberVariant = 'titleLarge',
  detail,
  detailColor = 'labelSecondary',
  ...view
}: NumberTextsProps) {
  // Takes the width that the mark beside it leaves, so that long texts wrap inside the row.
  return (
    <View {...view} style={{ flex: 1, minWidth: 0, gap: 2 }}>
      <T variant={setupType.caption} color="labelSecondary">
        {caption}
      </T>
      {number ? <FittedNumber number={number} variant={numberVariant} /> : null}
      <T variant={setupType.detail} color={detailColor}>
        {detail}
      </T>
    </View>
  );
}
