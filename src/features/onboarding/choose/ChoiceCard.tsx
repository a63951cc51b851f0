/*
 * Draws one way of using the number as a radio card, with its title, the time it takes and its
 * facts. A choice that isn't available stays visible but can't be pressed, and gives its reason in
 * place of the rest. The card holds no state: the caller says whether it is chosen and handles the
 * press.
 */
import { StyleSheet, View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { Glyph, T, useTokens, type GlyphName, type ThemedTextProps } from '@/ui';
import { setupType } from '../steps/setupType';
import { choiceLabel, type NumberChoice } from './numberChoices';

type ChoiceCardProps = { choice: NumberChoice; chosen: boolean; onPress: () => void };

export function ChoiceCard({ choice, chosen, onPress }: ChoiceCardProps) {
  const { colors, material, radius, ripple } = useTokens();
  // `off` is the reason as text, and its presence alone disables the card. An empty string would
  // disable it too, but `ChoiceBody` would then show the time and facts.
  const off = choice.off !== undefined;
  // Colour of the radio mark while the card isn't chosen; a chosen card uses the primary colour.
  const idle = off ? colors.labelTertiary : material.onSurfaceVariant;
  return (
    <Pressable
      role="radio"
      aria-label={choiceLabel(choice)}
      aria-checked={chosen}
      aria-disabled={off}
      disabled={off}
      onPress={onPress}
      android_ripple={{ color: ripple }}
      style={[
        styles.card,
        {
          borderRadius: radius.cell,
          backgroundColor: chosen ? material.secondaryContainer : colors.cell,
        },
      ]}
    >
      <Glyph
        name={chosen ? 'radio_button_checked' : 'radio_button_unchecked'}
        size={22}
        color={chosen ? material.primary : idle}
      />
      <View style={styles.texts}>
        <View style={styles.head}>
          <T variant={setupType.cardTitle} color={off ? 'labelTertiary' : 'label'}>
            {choice.title}
          </T>
          {choice.recommended && (
            <View style={[styles.capsule, { backgroundColor: colors.fill }]}>
              <T variant="caption1" weight="600" color="labelSecondary">
                Recommended
              </T>
            </View>
          )}
        </View>
        <ChoiceBody {...choice} />
      </View>
    </Pressable>
  );
}

/**
 * The reason keeps the secondary colour, stronger than the greyed title, because it is what the
 * owner needs to read here.
 */
function ChoiceBody({ off, time, facts }: NumberChoice) {
  if (off) {
    return (
      <Line glyph="info" size={15} text={off} variant={setupType.detail} color="labelSecondary" />
    );
  }
  // Facts are keyed by their text, so two facts of one choice mustn't read the same.
  return (
    <>
      <Line glyph="schedule" size={14} text={time} variant="labelMedium" color="labelSecondary" />
      {facts.map((fact) => (
        <Line key={fact.text} {...fact} size={16} variant={setupType.fact} />
      ))}
    </>
  );
}

/**
 * The glyph, size and text are the line's own; the variant and colour go on to the text unchanged.
 */
type LineProps = Pick<ThemedTextProps, 'variant' | 'color'> & {
  glyph: GlyphName;
  size: number;
  text: string;
};

/**
 * Glyphs come in sizes 14, 15 and 16. Centring each in a box 16 wide makes the texts start at the
 * same edge.
 */
function Line({ glyph, size, text, ...look }: LineProps) {
  const { colors } = useTokens();
  return (
    <View style={styles.line}>
      <View style={styles.lineGlyph}>
        <Glyph name={glyph} size={size} color={colors.labelSecondary} />
      </View>
      <T {...look} style={{ flex: 1 }}>
        {text}
      </T>
    </View>
  );
}

/**
 * `overflow: 'hidden'` keeps the ripple inside the card's rounded corners. The capsule's radius of
 * 11 is half its minimum height of 22, which gives it round ends.
 */
const styles = StyleSheet.create({
  card: { flexDirection: 'row', gap: 12, padding: 16, overflow: 'hidden' },
  texts: { flex: 1, minWidth: 0, gap: 4 },
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 8 },
  capsule: { minHeight: 22, borderRadius: 11, paddingHorizontal: 8, justifyContent: 'center' },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  lineGlyph: { width: 16, alignItems: 'center' },
});
