/*
 * Provides the pressable base for the keys of the pad's bottom row, along with the faded colours
 * they take when disabled. A key brings its own size, fill and content, and this adds the press
 * animation, ripple and button role.
 */
import type { ReactNode } from 'react';
import type { ViewStyle } from 'react-native';
import { usePressMotion } from '@/features/key-grid';
import type { PressableProps } from '@/platform/pressable';
import { AnimatedPressable, useTokens, withAlpha } from '@/ui';

type ActionKeyProps = Pick<
  PressableProps,
  'aria-label' | 'aria-busy' | 'accessibilityHint' | 'onceSeen' | 'onPress'
> & {
  disabled: boolean;
  shape: Parameters<typeof usePressMotion>[0];
  style: ViewStyle;
  children: ReactNode;
};

/** A filled key of the pad's bottom row. */
export function ActionKey({ disabled, shape, style, ...key }: ActionKeyProps) {
  // The caller's props are spread first, so the role, disabled state and press handlers set here
  // win over them. The animated radius comes last in the style for the same reason, and the hidden
  // overflow clips the content to that radius.
  const { ripple } = useTokens();
  const motion = usePressMotion(shape);
  return (
    <AnimatedPressable
      {...key}
      role="button"
      aria-disabled={disabled}
      disabled={disabled}
      onPressIn={motion.down}
      onPressOut={motion.up}
      android_disableSound
      android_ripple={{ color: ripple, foreground: true }}
      style={[
        { alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
        style,
        motion.radius,
      ]}
    />
  );
}

/**
 * The same ink at two strengths, a fainter fill and its content, taken from the theme's state
 * layer so that disabled keys match.
 */
export function useDisabledKeyColors() {
  const { material, stateLayer } = useTokens();
  return {
    container: withAlpha(material.onSurface, stateLayer.disabledContainer),
    content: withAlpha(material.onSurface, stateLayer.disabledContent),
  };
}
