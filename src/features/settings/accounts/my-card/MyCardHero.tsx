/*
 * Draws the head of the My Card page: avatar, name, a number that can be copied and, if calls
 * can't ring, a warning button that opens the explanation. All it shows comes ready-made in the
 * card, so it holds no state of its own. The warning's title and its press handler both depend on
 * the same calling status.
 */
import { StyleSheet, View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { copyText, Glyph, MaterialButton, ShapedAvatar, T, useTokens } from '@/ui';
import type { MyCard } from './useMyCard';

/** Who the owner is to callers. */
export function MyCardHero({ card }: { card: MyCard }) {
  const { colors } = useTokens();
  // Without a personName, name has already fallen back to the number, so the chip is left out
  // then; otherwise the number would stand there twice.
  const { personName, name, number, callingStatus } = card;
  return (
    <View style={styles.hero}>
      <ShapedAvatar name={personName} diameter={96} shape="cookie9" />
      <T variant="headlineSmall" role="heading" align="center" style={styles.name}>
        {name}
      </T>
      {number && personName ? <NumberChip number={number} /> : null}
      {/* Its room is kept, so that the page doesn't jump when calling becomes ready. */}
      <View style={styles.status}>
        {callingStatus && (
          <MaterialButton
            minHeight={32}
            colors={{ container: colors.warningSoft, content: colors.warning }}
            onPress={card.explainCalling}
            style={styles.warning}
          >
            <Glyph name="error" filled size={18} color={colors.warning} />
            <T variant="labelLarge" color="warning">
              {callingStatus.title}
            </T>
          </MaterialButton>
        )}
      </View>
    </View>
  );
}

function NumberChip({ number }: { number: string }) {
  const { colors, radius, ripple, touchTarget } = useTokens();
  // A tap and a long press do the same, for those who expect to hold text to copy it.
  const copyNumber = () => void copyText(number, { confirmation: 'Number copied' });
  return (
    <Pressable
      role="button"
      accessibilityHint="Copies the number"
      onPress={copyNumber}
      onLongPress={copyNumber}
      android_ripple={{ color: ripple, foreground: true }}
      style={[styles.number, { minHeight: touchTarget, borderRadius: radius.capsule }]}
    >
      <T color="labelSecondary" tabular>
        {number}
      </T>
      <Glyph name="content_copy" size={18} color={colors.labelSecondary} />
    </Pressable>
  );
}

/**
 * The status row's minHeight equals the warning button's 32, so the row is as high empty as with a
 * one-line warning. The number's hidden overflow keeps the ripple inside the capsule's rounded
 * ends.
 */
const styles = StyleSheet.create({
  hero: { alignItems: 'center', paddingTop: 8 },
  name: { marginTop: 12 },
  number: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 16,
    overflow: 'hidden',
  },
  status: { minHeight: 32 },
  warning: { gap: 8, paddingStart: 8, paddingEnd: 12, borderRadius: 8 },
});
