import { View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { Glyph } from '../glyphs';
import { T } from '../text';
import { useTokens, withAlpha } from '../theme';
import { actionHeight, sidedShape } from './actionMetrics';
import { pickOption, type FiltersProps } from './filterOptions';
import { useDisplayScale } from './useDisplayScale';

type SegmentProps = {
  label: string;
  selected: boolean;
  disabled?: boolean;
  first: boolean;
  last: boolean;
  minHeight: number;
  /** What its touch target has above and below it. */
  spare: number;
  onPress: () => void;
};

function Segment({
  label,
  selected,
  disabled,
  first,
  last,
  minHeight,
  spare,
  onPress,
}: SegmentProps) {
  const { material, radius, stateLayer } = useTokens();
  const content = disabled
    ? withAlpha(material.onSurface, stateLayer.disabledContent)
    : selected
      ? material.onSecondaryContainer
      : material.onSurface;
  return (
    <Pressable
      role="radio"
      aria-checked={selected}
      aria-disabled={disabled}
      disabled={disabled}
      onPress={onPress}
      hitSlop={{ top: spare, bottom: spare }}
      android_ripple={{ color: withAlpha(content, stateLayer.pressed), foreground: true }}
      style={[
        {
          flex: 1,
          minHeight,
          // Neighbours share one line between them.
          marginStart: first ? 0 : -1,
          flexDirection: 'row',
          alignItems: 'center',
          justifyContent: 'center',
          gap: 8,
          paddingHorizontal: 8,
          paddingVertical: 4,
          overflow: 'hidden',
          borderWidth: 1,
          borderColor: disabled
            ? withAlpha(material.onSurface, stateLayer.disabledContainer)
            : material.outline,
          backgroundColor: selected ? material.secondaryContainer : undefined,
        },
        sidedShape(first ? radius.capsule : 0, last ? radius.capsule : 0),
      ]}
    >
      {selected && <Glyph name="check" size={18} color={content} />}
      <T variant="labelLarge" align="center" style={{ color: content, flexShrink: 1 }}>
        {label}
      </T>
    </Pressable>
  );
}

/** The options as Material's segmented buttons, all of one width. */
export function SegmentedFilters<Value extends string>(props: FiltersProps<Value>) {
  const { touchTarget } = useTokens();
  const { label, value, options, disabled } = props;
  const minHeight = actionHeight('s', useDisplayScale());
  const spare = Math.max(0, touchTarget - minHeight) / 2;
  return (
    <View
      role="radiogroup"
      aria-label={label}
      style={{ flexDirection: 'row', width: '100%', paddingVertical: spare }}
    >
      {options.map((option, index) => (
        <Segment
          key={option.value}
          label={option.label}
          selected={option.value === value}
          disabled={disabled}
          first={index === 0}
          last={index === options.length - 1}
          minHeight={minHeight}
          spare={spare}
          onPress={() => pickOption(option, props)}
        />
      ))}
    </View>
  );
}
