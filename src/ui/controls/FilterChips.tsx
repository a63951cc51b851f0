import { ScrollView, View } from 'react-native';
import { fadingEnd } from '@/platform/fadingEdges';
import { useTokens, withAlpha } from '../theme';
import { centredInTarget } from './actionMetrics';
import { pickOption, type FiltersProps } from './filterOptions';
import { OptionButton, type OptionButtonProps } from './OptionButton';
import { useDisplayScale } from './useDisplayScale';

export type FilterChipProps = Pick<
  OptionButtonProps,
  'label' | 'accessibilityLabel' | 'selected' | 'disabled' | 'onPress'
>;

/** A Material filter chip: one of several, of which one is chosen. */
export function FilterChip(chip: FilterChipProps) {
  const { selected, disabled } = chip;
  const { material, stateLayer } = useTokens();
  const { fontScale, scale } = useDisplayScale();
  const faint = withAlpha(material.onSurface, stateLayer.disabledContainer);
  return (
    <OptionButton
      {...chip}
      minHeight={centredInTarget(Math.max(32, 20 * fontScale + 12), scale)}
      ink={material.onSurfaceVariant}
      style={[
        {
          paddingStart: selected ? 8 : 16,
          paddingEnd: 16,
          borderRadius: 8,
          borderColor: disabled ? faint : material.outlineVariant,
        },
        selected && { borderColor: 'transparent' },
        selected && disabled && { backgroundColor: faint },
      ]}
    />
  );
}

/** The options as a line of chips that scrolls sideways. */
export function FilterChips<Value extends string>(props: FiltersProps<Value>) {
  const { space } = useTokens();
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      // A chip is pressed at the first tap, also while something is typed.
      keyboardShouldPersistTaps="handled"
      {...fadingEnd(24)}
      contentContainerStyle={{ paddingEnd: space.lg }}
    >
      <ChipGroup {...props} />
    </ScrollView>
  );
}

/** With `wrap` they take more lines, for a question of which no answer may be overlooked. */
export function ChipGroup<Value extends string>({
  wrap,
  ...choice
}: FiltersProps<Value> & { wrap?: boolean }) {
  const { space, touchTarget } = useTokens();
  const { label, value, options, disabled } = choice;
  return (
    <View
      role="radiogroup"
      aria-label={label}
      style={[
        { flexDirection: 'row', alignItems: 'center', columnGap: 8, minHeight: touchTarget },
        wrap && { flexWrap: 'wrap', rowGap: space.lg, paddingVertical: space.sm },
      ]}
    >
      {options.map((option) => (
        <FilterChip
          key={option.value}
          label={option.label}
          accessibilityLabel={option.accessibilityLabel}
          selected={option.value === value}
          disabled={disabled}
          onPress={() => pickOption(option, choice)}
        />
      ))}
    </View>
  );
}
