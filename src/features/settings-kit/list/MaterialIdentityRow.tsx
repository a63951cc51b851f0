/*
 * Draws a person's avatar, title and optional detail as a row that stands alone and can be pressed
 * if it is given an action.
 */
import { View } from 'react-native';
import { Glyph, rowAccessibility, rowLabel, SegmentedRow, ShapedAvatar, T, useTokens } from '@/ui';

type IdentityRowProps = {
  /** Gives the avatar its initials and colour. */
  name: string;
  /**
   * Shown on one line and also spoken, whereas name reaches only the avatar, so the two may
   * differ.
   */
  title: string;
  detail?: string;
  diameter?: number;
  /**
   * Without it there is no chevron either, so the row doesn't look as if it led somewhere.
   */
  onPress?: () => void;
};

/** The person at the top of a settings page. */
export function MaterialIdentityRow({
  name,
  title,
  detail,
  diameter = 56,
  onPress,
}: IdentityRowProps) {
  const { colors } = useTokens();
  // First and last at once, because the row is a whole section by itself.
  return (
    <SegmentedRow
      {...rowAccessibility(onPress, rowLabel({ title, detail }))}
      first
      last
      color="transparent"
      onPress={onPress}
      contentStyle={{ paddingHorizontal: 8 }}
    >
      <ShapedAvatar name={name} diameter={diameter} shape="cookie9" />
      <View style={{ flex: 1, minWidth: 0 }}>
        <T variant="titleLarge" numberOfLines={1}>
          {title}
        </T>
        {detail ? (
          <T variant="bodyMedium" color="labelSecondary">
            {detail}
          </T>
        ) : null}
      </View>
      {onPress && <Glyph name="chevron_right" color={colors.labelSecondary} />}
    </SegmentedRow>
  );
}
