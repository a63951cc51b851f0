import type { ComponentProps } from 'react';
import type { PressableAndroidRippleConfig, StyleProp, ViewStyle } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { stateLayer, useTokens } from '../theme';

export type BareButtonProps = Omit<
  ComponentProps<typeof Pressable>,
  'android_ripple' | 'disabled' | 'onceSeen' | 'style'
> & {
  /** What a screen reader says of it. */
  label: string;
  /** Its press costs something: see `Pressable`. */
  onceSeen?: boolean;
  disabled?: boolean;
  disabledOpacity?: number;
  /** By default it is drawn over the content, where the button's own shape clips it. */
  ripple?: Omit<PressableAndroidRippleConfig, 'color'>;
  style?: StyleProp<ViewStyle>;
};

/** A button without a look of its own: it has a name, ripples, and fades while it is disabled. */
export function BareButton({
  label,
  onceSeen,
  disabled = false,
  disabledOpacity = stateLayer.disabledContent,
  ripple = { foreground: true },
  style,
  ...pressable
}: BareButtonProps) {
  const color = useTokens().ripple;
  return (
    <Pressable
      {...pressable}
      role="button"
      aria-label={label}
      aria-disabled={disabled}
      disabled={disabled}
      onceSeen={onceSeen ? label : undefined}
      android_ripple={{ ...ripple, color }}
      style={[style, { opacity: disabled ? disabledOpacity : 1 }]}
    />
  );
}
