/*
 * Draws one radio option as a pressable row with a label, and with a check in front while it is
 * selected. It keeps no state: the parent says which option is selected and gets every enabled
 * press, even one on the selected option.
 */
import type { StyleProp, ViewStyle } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { Glyph } from '../glyphs';
import { T } from '../text';
import { useTokens, withAlpha } from '../theme';
import { touchMargin } from './actionMetrics';

export type OptionButtonProps = {
  label: string;
  accessibilityLabel?: string;
  selected: boolean;
  disabled?: boolean;
  onPress: () => void;
  /**
   * Also sets the touch margin: a height of 40 in a target of 48 adds 4 above and 4 below.
   */
  minHeight: number;
  /** The colour of what stands in it while it is not selected. */
  ink: string;
  /**
   * Comes last, so it wins over the styles here. The border has a width but no colour or corners
   * until the caller gives them.
   */
  style?: StyleProp<ViewStyle>;
};

/** One of several options, of which one is chosen: a check and a label in any shape. */
export function OptionButton({
  label,
  accessibilityLabel,
  selected,
  disabled,
  onPress,
  minHeight,
  ink,
  style,
}: OptionButtonProps) {
  const { material, stateLayer } = useTokens();
  const enabledColor = selected ? material.onSecondaryContainer : ink;
  // Disabled wins over selected. This one colour serves the check, the label and the ripple, so
  // they stay alike.
  const color = disabled ? withAlpha(material.onSurface, stateLayer.disabledContent) : enabledColor;
  return (
    <Pressable
      role="radio"
      aria-label={accessibilityLabel}
      aria-checked={selected}
      aria-disabled={disabled}
      disabled={disabled}
      onPress={onPress}
      hitSlop={touchMargin(minHeight)}
      android_ripple={{ color: withAlpha(color, stateLayer.pressed), foreground: true }}
      style={[
        {
          minHeight,
          flexDirection: 'row',
          alignItems: 'center',
          gap: 8,
          overflow: 'hidden',
          borderWidth: 1,
          backgroundColor: selected ? material.secondaryContainer : undefined,
        },
        style,
      ]}
    >
      {selected && <Glyph name="check" size={18} color={color} />}
      <T variant="labelLarge" align="center" style={{ color, flexShrink: 1 }}>
        {label}
      </T>
    </Pressable>
  );
}
