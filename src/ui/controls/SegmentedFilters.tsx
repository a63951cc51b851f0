/*
 * Lays the options side by side in a full-width row, joined into one capsule. The chosen value
 * lives with the caller: a press goes through `pickOption`, which compares the option with the
 * current value and reports only a change.
 */
import { View } from 'react-native';
import { useTokens, withAlpha } from '../theme';
import { actionHeight, sidedShape, touchMargin } from './actionMetrics';
import { pickOption, type FiltersProps } from './filterOptions';
import { OptionButton } from './OptionButton';
import { useDisplayScale } from './useDisplayScale';

/** The options as Material's segmented buttons, all of one width. */
export function SegmentedFilters<Value extends string>(props: FiltersProps<Value>) {
  const { material, radius, stateLayer } = useTokens();
  const { label, value, options, disabled } = props;
  // This height goes to each option and also sets the row's vertical padding. The padding makes
  // room for the options' touch margins, since touches don't reach past a parent's bounds. Once
  // the height fills the target there is no margin and no padding.
  const minHeight = actionHeight('s', useDisplayScale());
  // `OptionButton` sets no border colour, so the disabled look of the lines is worked out here.
  const outline = disabled
    ? withAlpha(material.onSurface, stateLayer.disabledContainer)
    : material.outline;
  return (
    <View
      role="radiogroup"
      aria-label={label}
      style={{
        flexDirection: 'row',
        width: '100%',
        paddingVertical: touchMargin(minHeight)?.top,
      }}
    >
      {options.map((option, index) => {
        // A lone option is both first and last, so it gets round corners at both ends; options in
        // the middle get none.
        const first = index === 0;
        const last = index === options.length - 1;
        return (
          <OptionButton
            key={option.value}
            label={option.label}
            selected={option.value === value}
            disabled={disabled}
            onPress={() => pickOption(option, props)}
            minHeight={minHeight}
            ink={material.onSurface}
            style={[
              {
                flex: 1,
                justifyContent: 'center',
                // Neighbours share one line between them.
                marginStart: first ? 0 : -1,
                paddingHorizontal: 8,
                paddingVertical: 4,
                borderColor: outline,
              },
              sidedShape(first ? radius.capsule : 0, last ? radius.capsule : 0),
            ]}
          />
        );
      })}
    </View>
  );
}
