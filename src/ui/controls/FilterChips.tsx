import { ScrollView, View } from 'react-native';
import { fadingEnd } from '@/platform/fadingEnd';
import { Pressable } from '@/platform/pressable';
import { Glyph } from '../glyphs';
import { T } from '../text';
import { useTokens, withAlpha } from '../theme';
import { centredInTarget } from './actionMetrics';
import { pickOption, type FiltersProps } from './filterOptions';
import { useDisplayScale } from './useDisplayScale';

export type FilterChipProps = {
  label: string;
  selected: boolean;
  disabled?: boolean;
  onPress: () => void;
};

/** A Material filter chip: one of several, of which one is chosen. */
export function FilterChip({ label, selected, disabled, onPress }: FilterChipProps) {
  const { material, stateLayer, touchTarget } = useTokens();
  const { fontScale, scale } = useDisplayScale();
  const minHeight = centredInTarget(Math.max(32, 20 * fontScale + 12), scale);
  const spare = Math.max(0, touchTarget - minHeight) / 2;
  const faint = withAlpha(material.onSurface, stateLayer.disabledContainer);
  const content = disabled
    ? withAlpha(material.onSurface, stateLayer.disabledContent)
    : selected
      ? material.onSecondaryContainer
      : material.onSurfaceVariant;
  return (
    <Pressable
      role="radio"
      aria-checked={selected}
      aria-disabled={disabled}
      disabled={disabled}
      onPress={onPress}
      hitSlop={{ top: spare, bottom: spare }}
      android_ripple={{ color: withAlpha(content, stateLayer.pressed), foreground: true }}
      style={{
        minHeight,
        flexDirection: 'row',
        alignItems: 'center',
        gap: 8,
        paddingStart: selected ? 8 : 16,
        paddingEnd: 16,
        borderRadius: 8,
        overflow: 'hidden',
        borderWidth: 1,
        borderColor: selected ? 'transparent' : disabled ? faint : material.outlineVariant,
        backgroundColor: selected ? (disabled ? faint : material.secondaryContainer) : undefined,
      }}
    >
      {selected && <Glyph name="check" size={18} color={content} />}
      <T variant="labelLarge" style={{ color: content }}>
        {label}
      </T>
    </Pressable>
  );
}

/** The options as a line of chips that scrolls sideways. */
export function FilterChips<Value extends string>(props: FiltersProps<Value>) {
  const { space, touchTarget } = useTokens();
  const { label, value, options, disabled } = props;
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      {...fadingEnd(24)}
      contentContainerStyle={{ paddingEnd: space.lg }}
    >
      <View
        role="radiogroup"
        aria-label={label}
        style={{ flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: touchTarget }}
      >
        {options.map((option) => (
          <FilterChip
            key={option.value}
            label={option.label}
            selected={option.value === value}
            disabled={disabled}
            onPress={() => pickOption(option, props)}
          />
        ))}
      </View>
    </ScrollView>
  );
}
