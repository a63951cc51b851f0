/*
 * The small marks that show a state or begin a row. Color is not the only sign of a state: the
 * check has a different shape from the ring, and a chip carries its label.
 */
import { StyleSheet, View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { Glyph, spokenAs, T, useTokens, withAlpha, type GlyphName } from '@/ui';

type CheckCircleProps = { checked: boolean; label: string; onPress?: () => void };

/**
 * With `onPress` it is a checkbox, whose state a screen reader takes from `aria-checked`. Without
 * it there is no control, so the state is put into the spoken text, as in "Test call, done".
 */
export function CheckCircle({ checked, label, onPress }: CheckCircleProps) {
  if (!onPress) {
    return (
      <View {...spokenAs(`${label}, ${checked ? 'done' : 'to do'}`)} style={styles.check}>
        <Circle checked={checked} />
      </View>
    );
  }
  return (
    <Pressable
      role="checkbox"
      aria-label={label}
      aria-checked={checked}
      hitSlop={10}
      onPress={onPress}
      style={styles.check}
    >
      <Circle checked={checked} />
    </Pressable>
  );
}

/**
 * The glyph is 26 wide and the ring 24. The `check` style around them is at least 28 each way, so
 * checking one off does not shift its neighbours.
 */
function Circle({ checked }: { checked: boolean }) {
  const { colors } = useTokens();
  return checked ? (
    <Glyph name="check_circle" filled size={26} color={colors.success} />
  ) : (
    <View style={[styles.ring, { borderColor: colors.labelTertiary }]} />
  );
}

export function StatusChip({ label, tone }: { label: string; tone: 'good' | 'warn' | 'quiet' }) {
  const { colors, hex } = useTokens();
  // `ink` is the name of a color token, as `T` takes a name while `Glyph` needs the value from
  // `colors`. `as const` keeps those names as literal types, which both uses depend on.
  const { ink, fill } = (
    {
      good: { ink: 'success', fill: withAlpha(hex.success, 0.14) },
      warn: { ink: 'warning', fill: colors.warningSoft },
      quiet: { ink: 'labelSecondary', fill: colors.fillSecondary },
    } as const
  )[tone];
  return (
    <View style={[styles.chip, { backgroundColor: fill }]}>
      {tone === 'good' && <Glyph name="check_circle" filled size={14} color={colors[ink]} />}
      <T variant="footnote" weight="600" color={ink}>
        {label}
      </T>
    </View>
  );
}

/** A glyph in a tonal circle, at the start of a row. */
export function RowGlyph({ name }: { name: GlyphName }) {
  const { colors } = useTokens();
  return (
    <View style={[styles.tonal, { backgroundColor: colors.tonal }]}>
      <Glyph name={name} size={20} color={colors.onTonal} />
    </View>
  );
}

const centred = { alignItems: 'center', justifyContent: 'center' } as const;

/**
 * `hitSlop` widens the touch area of the 28-point check by 10 on each side. The chip's radius of
 * 999 is more than half its height, which rounds its ends fully at any text size.
 */
const styles = StyleSheet.create({
  check: { ...centred, minWidth: 28, minHeight: 28 },
  ring: { width: 24, height: 24, borderRadius: 12, borderWidth: 1.5 },
  chip: {
    ...centred,
    flexDirection: 'row',
    gap: 4,
    paddingHorizontal: 10,
    paddingVertical: 4,
    borderRadius: 999,
  },
  tonal: { ...centred, width: 40, height: 40, borderRadius: 20 },
});
