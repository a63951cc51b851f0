import type { ReactNode } from 'react';
import { View } from 'react-native';
import Animated, { cubicBezier } from 'react-native-reanimated';
import { Glyph, T, useFontScale, useReducedMotion, useTokens, type ColorRole } from '@/ui';

/** Text of this size has lines of 24, and the label above it three quarters of that. */
const lineHeight = 24;
const labelScale = 0.75;

/** The field's measures, which grow with the owner's text: 56 high at the ordinary size. */
export function useFilledFieldMetrics() {
  const line = lineHeight * Math.max(1, useFontScale());
  const floatedLabelTop = 8;
  const inputTop = floatedLabelTop + labelScale * line - 2;
  const inputBottom = 8;
  const height = inputTop + line + inputBottom;
  return { height, inputTop, inputBottom, floatedLabelTop, restingLabelTop: (height - line) / 2 };
}

export type MaterialFilledFieldProps = {
  label: string;
  /** Whether the label has gone up to make room for the text. */
  floated: boolean;
  focused: boolean;
  invalid: boolean;
  trailing?: ReactNode;
  /** The input. */
  children: ReactNode;
};

/** Material's filled text field around an input. */
export function MaterialFilledField({
  label,
  floated,
  focused,
  invalid,
  trailing,
  children,
}: MaterialFilledFieldProps) {
  const { colors } = useTokens();
  const { height } = useFilledFieldMetrics();
  const [line, ink] = stateColors(focused, invalid);
  return (
    <View
      style={{
        flexDirection: 'row',
        alignItems: 'center',
        minHeight: height,
        marginHorizontal: -8,
        borderTopLeftRadius: 4,
        borderTopRightRadius: 4,
        overflow: 'hidden',
        backgroundColor: colors.fill,
      }}
    >
      {children}
      <FloatingLabel label={label} floated={floated} color={ink} />
      {trailing ?? (invalid && <FieldErrorIcon />)}
      <View
        style={{
          position: 'absolute',
          bottom: 0,
          width: '100%',
          height: focused ? 2 : 1,
          backgroundColor: colors[line],
        }}
      />
    </View>
  );
}

/** The colours of the line under the field and of its label. */
function stateColors(focused: boolean, invalid: boolean): [line: ColorRole, label: ColorRole] {
  if (invalid) return ['destructive', 'destructive'];
  return focused ? ['tint', 'tintText'] : ['labelSecondary', 'labelSecondary'];
}

const easeOutQuadratic = cubicBezier(1 / 3, 2 / 3, 2 / 3, 1);

/** Lies in the empty field like a placeholder, and above the text otherwise. */
export function FloatingLabel({
  label,
  floated,
  color,
}: {
  label: string;
  floated: boolean;
  color: ColorRole;
}) {
  const still = useReducedMotion();
  const { floatedLabelTop, restingLabelTop } = useFilledFieldMetrics();
  return (
    <Animated.View
      aria-hidden
      importantForAccessibility="no-hide-descendants"
      style={{
        position: 'absolute',
        top: restingLabelTop,
        start: 16,
        pointerEvents: 'none',
        transformOrigin: 'top left',
        transform: floated
          ? [{ translateY: floatedLabelTop - restingLabelTop }, { scale: labelScale }]
          : [{ translateY: 0 }, { scale: 1 }],
        transitionProperty: 'transform',
        transitionDuration: still ? 0 : 150,
        transitionTimingFunction: easeOutQuadratic,
      }}
    >
      <T variant="bodyLarge" color={color} numberOfLines={1}>
        {label}
      </T>
    </Animated.View>
  );
}

export function FieldErrorIcon() {
  const { colors, space } = useTokens();
  return (
    <View style={{ position: 'absolute', end: space.md, pointerEvents: 'none' }}>
      <Glyph filled name="error" size={24} color={colors.destructive} />
    </View>
  );
}
