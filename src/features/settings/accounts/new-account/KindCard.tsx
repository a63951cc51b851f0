/*
 * A card that acts as one radio button in a choice of account kinds. It doesn't hold the
 * selection: the parent passes `selected` and hears of a press through `onSelect`.
 */
import { View } from 'react-native';
import type { WorkspaceKind } from '@/domain';
import { Pressable } from '@/platform/pressable';
import { accountKinds } from '@/presentation';
import { Glyph, T, useTokens } from '@/ui';

type KindCardProps = {
  kind: WorkspaceKind;
  selected: boolean;
  /** Above the other one, not beside it. */
  stacked: boolean;
  /**
   * Called on each press, even when the card is selected already, so the receiver must cope with a
   * repeat.
   */
  onSelect: () => void;
};

export function KindCard({ kind, selected, stacked, onSelect }: KindCardProps) {
  const { colors, material, radius, ripple, space, type } = useTokens();
  const { title, detail, glyph } = accountKinds[kind];
  // The name of a color, not the color: T takes the name, while Glyph needs it looked up in
  // `colors`.
  const ink = selected ? 'onTonal' : 'labelSecondary';
  // Side by side, a basis of 0 lets the cards share the width equally, and room for two lines of
  // detail keeps a one-line card as tall as a two-line one. Stacked, neither is needed.
  return (
    <Pressable
      role="radio"
      aria-checked={selected}
      aria-label={`${title}, ${detail}`}
      onPress={onSelect}
      android_ripple={{ color: ripple, foreground: true }}
      style={{
        flexGrow: 1,
        flexBasis: stacked ? 'auto' : 0,
        gap: space.sm,
        padding: space.lg,
        borderRadius: radius.cell,
        borderWidth: 1,
        borderColor: selected ? colors.tonal : material.outlineVariant,
        backgroundColor: selected ? colors.tonal : material.surface,
        overflow: 'hidden',
      }}
    >
      <View style={{ flexDirection: 'row', alignItems: 'center', gap: space.sm }}>
        <Glyph name={glyph} filled color={colors[ink]} />
        <T variant="titleMedium" color={selected ? ink : 'label'} style={{ flex: 1 }}>
          {title}
        </T>
        {selected && <Glyph name="check_circle" filled size={20} color={colors[ink]} />}
      </View>
      <T
        variant="bodyMedium"
        color={ink}
        style={{ minHeight: stacked ? undefined : 2 * type.bodyMedium.lineHeight }}
      >
        {detail}
      </T>
    </Pressable>
  );
}
