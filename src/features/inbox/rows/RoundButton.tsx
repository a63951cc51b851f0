/*
 * Wraps its children in a round pressable as large as the theme's touch target. Being disabled
 * blocks the press, is announced to assistive technology and dims the content.
 */
import type { PropsWithChildren } from 'react';
import { Pressable } from '@/platform/pressable';
import { useTokens } from '@/ui';

type Props = PropsWithChildren<{ label: string; disabled?: boolean; onPress: () => void }>;

/** A touch target around a glyph or an avatar, without a ground of its own. */
export function RoundButton({ label, disabled = false, onPress, children }: Props) {
  // Half the touch target serves as corner radius and as ripple radius, so a target of 48 gives a
  // circle and a ripple of 24 each.
  const { ripple, stateLayer, touchTarget } = useTokens();
  return (
    <Pressable
      role="button"
      aria-label={label}
      aria-disabled={disabled}
      disabled={disabled}
      onPress={onPress}
      android_ripple={{ color: ripple, borderless: true, radius: touchTarget / 2 }}
      style={{
        width: touchTarget,
        height: touchTarget,
        borderRadius: touchTarget / 2,
        alignItems: 'center',
        justifyContent: 'center',
        opacity: disabled ? stateLayer.disabledContent : 1,
      }}
    >
      {children}
    </Pressable>
  );
}
