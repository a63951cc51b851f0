/*
 * Shows why the assistant needs the owner, either as bare text under an overline or as a card with
 * a larger mark. The two shapes share the same spoken text, mark and label, so a change to the
 * wording of the label has to be made in the spoken text too.
 */
import { memo } from 'react';
import { View } from 'react-native';
import { Glyph, posterCard, spokenAs, T, useTokens } from '@/ui';
import { restOfRow, row } from '../boxes';

/** Why the assistant asks for the owner. */
export const RequestProgress = memo(function RequestProgress({
  reason,
  plain = false,
}: {
  reason: string;
  plain?: boolean;
}) {
  const tokens = useTokens();
  const { space } = tokens;
  // The reason goes in whole here, while the text drawn below is cut after four lines.
  const spoken = spokenAs(`Needs you: ${reason}`);
  if (plain) {
    return (
      <View {...spoken} style={{ gap: space.xs }}>
        <NeedsYouOverline />
        <T variant="titleLarge" numberOfLines={4}>
          {reason}
        </T>
      </View>
    );
  }
  return (
    <View
      {...spoken}
      style={[posterCard(tokens), { flexDirection: 'row', gap: space.md, padding: space.lg }]}
    >
      <NeedsYouMark size={22} />
      <View style={[restOfRow, { gap: space.xxs }]}>
        <NeedsYouLabel />
        <T variant="bodyLarge" emphasized numberOfLines={4}>
          {reason}
        </T>
      </View>
    </View>
  );
});

/**
 * The mark is 18 here, in line with the label; the card puts it at 22 beside the whole text.
 */
export function NeedsYouOverline() {
  return (
    <View style={[row, { gap: 6 }]}>
      <NeedsYouMark size={18} />
      <NeedsYouLabel />
    </View>
  );
}

export function NeedsYouMark({ size }: { size: number }) {
  return <Glyph name="error" filled size={size} color={useTokens().colors.warning} />;
}

function NeedsYouLabel() {
  return (
    <T variant="labelMedium" color="warning">
      Needs you
    </T>
  );
}
