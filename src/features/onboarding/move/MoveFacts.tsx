/*
 * Lays out what moving a number means: a card with the number and its route from the old carrier
 * to the new one, then a grouped list of what changes. The words come from moveRoute and
 * moveChanges, so this code holds only layout and colours. It keeps no state and draws straight
 * from the cell and carrier it is given.
 */
import { StyleSheet, View } from 'react-native';
import { Glyph, GroupedRow, GroupedSection, spokenAs, T, useTokens, type GlyphName } from '@/ui';
import { FittedNumber, SetupCard } from '../cards/SetupCard';
import { setupType } from '../steps/setupType';
import { moveChanges, moveRoute } from './moveWording';

export function MoveFacts({ cell, carrier }: { cell: string; carrier: string | undefined }) {
  const { colors, space } = useTokens();
  const { from, to, label } = moveRoute(cell, carrier);
  // Each entry is keyed by its glyph below, so two changes with the same glyph would give React
  // duplicate keys.
  const changes = moveChanges(cell);
  return (
    <>
      <SetupCard {...spokenAs(label)} style={{ gap: space.md }}>
        <FittedNumber number={cell} variant={setupType.lineNumber} />
        <View style={styles.route}>
          <RouteChip glyph="sim_card" label={from} />
          <Glyph name="arrow_forward" size={18} color={colors.labelSecondary} />
          <RouteChip filled glyph="call" label={to} />
        </View>
      </SetupCard>
      <GroupedSection title="What changes">
        {changes.map(({ text, ...glyph }, index) => (
          <GroupedRow
            key={glyph.glyph}
            title={text}
            glyph={glyph}
            first={index === 0}
            last={index === changes.length - 1}
          />
        ))}
      </GroupedSection>
    </>
  );
}

function RouteChip({
  glyph,
  label,
  filled,
}: {
  glyph: GlyphName;
  label: string;
  filled?: boolean;
}) {
  const { colors } = useTokens();
  // This is a colour role, not a colour: T takes the role itself, while Glyph needs it looked up
  // in colors.
  const ink = filled ? 'onTonal' : 'label';
  const ground = filled
    ? { backgroundColor: colors.tonal }
    : { borderWidth: 1, borderColor: colors.labelTertiary };
  return (
    <View style={[styles.chip, ground]}>
      <Glyph filled name={glyph} size={14} color={colors[ink]} />
      <T variant="labelLarge" weight="600" color={ink} style={{ flexShrink: 1 }}>
        {label}
      </T>
    </View>
  );
}

/**
 * The route wraps and a chip is at most as wide as its row, so a long carrier name breaks onto
 * another line instead of leaving the card.
 */
const styles = StyleSheet.create({
  route: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  chip: {
    minHeight: 32,
    maxWidth: '100%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 12,
    borderRadius: 8,
  },
});
