import { createContext, useContext, type ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { useTokens, withAlpha, type DesignTokens } from '../theme';
import { touchMargin } from './actionMetrics';
import type { ButtonColors } from './actionTones';

const ContentColor = createContext<string | undefined>(undefined);

/** The colour that a button gives to what stands in it. */
export function useContentColor(): string {
  const { material } = useTokens();
  return useContext(ContentColor) ?? material.onSurface;
}

export type MaterialButtonProps = {
  colors: ButtonColors;
  minHeight: number;
  onPress?: () => void;
  disabled?: boolean;
  /** What a press does that costs something: see `Pressable`. */
  onceSeen?: string;
  /** Work is under way: the button keeps its look and takes no presses. */
  busy?: boolean;
  /** Replaces the spoken name that the content gives. */
  accessibilityLabel?: string;
  accessibilityHint?: string;
  /** Makes it a switch, which is on or off. */
  checked?: boolean;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

/** A Material button around any content: its surface, states, press feedback and touch target. */
export function MaterialButton({
  colors,
  minHeight,
  onPress,
  disabled = false,
  onceSeen,
  busy = false,
  accessibilityLabel,
  accessibilityHint,
  checked,
  style,
  children,
}: MaterialButtonProps) {
  const tokens = useTokens();
  const { container, content, outline } = disabled ? disabledColors(colors, tokens) : colors;
  return (
    <Pressable
      role={checked === undefined ? 'button' : 'switch'}
      aria-checked={checked}
      accessibilityHint={accessibilityHint}
      aria-label={accessibilityLabel}
      aria-disabled={disabled}
      aria-busy={busy}
      disabled={disabled}
      onceSeen={onceSeen}
      onPress={busy ? ignore : onPress}
      hitSlop={touchMargin(minHeight)}
      android_ripple={
        busy
          ? undefined
          : { color: withAlpha(content, tokens.stateLayer.pressed), foreground: true }
      }
      style={[
        {
          minHeight,
          flexDirection: 'row',
          alignItems: 'center',
          justifyContent: 'center',
          borderRadius: tokens.radius.capsule,
          overflow: 'hidden',
          backgroundColor: container,
        },
        outline != null && { borderWidth: 1, borderColor: outline },
        style,
      ]}
    >
      <ContentColor value={content}>{children}</ContentColor>
    </Pressable>
  );
}

function ignore() {}

function disabledColors(
  { container, outline }: ButtonColors,
  { material, stateLayer }: DesignTokens,
): ButtonColors {
  const faint = withAlpha(material.onSurface, stateLayer.disabledContainer);
  return {
    container: container && faint,
    outline: outline && faint,
    content: withAlpha(material.onSurface, stateLayer.disabledContent),
  };
}
