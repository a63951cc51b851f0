/*
 * Shows the saved numbers on one line beside a compare button, and draws nothing for an empty
 * shortlist. The numbers are formatted once and used twice: in full for the spoken label, and
 * without the country code in the small visible line.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { formatVizezNumber, type NumberShortlistEntry } from '@/domain';
import { Enter, Glyph, MaterialButton, spokenAs, T, useTokens } from '@/ui';

type ShortlistBarProps = { shortlist: readonly NumberShortlistEntry[]; onCompare: () => void };

/**
 * memo compares both props by identity, so a drawing is spared only if the caller keeps the same
 * array and the same onCompare.
 */
export const ShortlistBar = memo(function ShortlistBar({
  shortlist,
  onCompare,
}: ShortlistBarProps) {
  const { colors } = useTokens();
  if (shortlist.length === 0) return null;
  // The visible line cuts up to three digits after the plus, and so relies on a space behind the
  // country code: `+1 415 555 0100` becomes `415 555 0100`, but unbroken digits would lose part of
  // the number.
  const numbers = shortlist.map(({ number }) => formatVizezNumber(number));
  return (
    <Enter style={styles.bar}>
      <View
        {...spokenAs(`Shortlist, ${numbers.length} saved: ${numbers.join(' · ')}`)}
        style={[styles.summary, { backgroundColor: colors.youSoft }]}
      >
        <Glyph name="star" filled color={colors.onYouSoft} />
        <View style={{ flex: 1, minWidth: 0 }}>
          <T variant="titleSmall" color="onYouSoft">
            Shortlist · {numbers.length}
          </T>
          {/* Letters that shrink to fit know no least size on Android: five numbers were unreadable. */}
          <T variant="bodySmall" color="onYouSoft" tabular numberOfLines={1} style={styles.numbers}>
            {numbers.map((number) => number.replace(/^\+\d{1,3}\s*/, '')).join(' · ')}
          </T>
        </View>
      </View>
      <MaterialButton
        colors={{ container: colors.tint, content: colors.onTint }}
        minHeight={64}
        accessibilityLabel="Compare"
        onPress={onCompare}
        style={styles.compare}
      >
        <Glyph name="compare_arrows" color={colors.onTint} />
        <T variant="labelLarge" color="onTint">
          Compare
        </T>
      </MaterialButton>
    </Enter>
  );
});

/**
 * The summary's least height of 64 and its radius of 20 match the compare button's, so change them
 * together.
 */
const styles = StyleSheet.create({
  bar: { flexDirection: 'row', gap: 8 },
  summary: {
    flex: 1,
    minHeight: 64,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 16,
    paddingVertical: 8,
    borderRadius: 20,
  },
  numbers: { fontSize: 10.5, letterSpacing: 0 },
  compare: { gap: 8, paddingHorizontal: 16, borderRadius: 20 },
});
