import type { ReactNode } from 'react';
import { Pressable } from '@/platform/pressable';
import { T, useTokens } from '@/ui';

export type SignInTextActionProps = {
  label: string;
  busy?: boolean;
  onPress: () => void;
  accessibilityHint?: string;
  leading?: ReactNode;
  tone?: 'tint' | 'label';
};

/** A quiet button of text alone. */
export function SignInTextAction({
  label,
  busy = false,
  onPress,
  accessibilityHint,
  leading,
  tone = 'tint',
}: SignInTextActionProps) {
  const { radius, ripple, space, touchTarget } = useTokens();
  return (
    <Pressable
      role="button"
      aria-label={label}
      aria-disabled={busy}
      accessibilityHint={accessibilityHint}
      disabled={busy}
      onPress={onPress}
      android_ripple={{ color: ripple, foreground: true }}
      style={{
        flexDirection: 'row',
        alignItems: 'center',
        alignSelf: 'center',
        minHeight: touchTarget,
        paddingHorizontal: space.lg,
        paddingVertical: space.sm,
        borderRadius: radius.capsule,
        overflow: 'hidden',
        opacity: busy ? 0.4 : 1,
      }}
    >
      {leading}
      <T
        variant="callout"
        color={tone === 'label' ? 'label' : 'tintText'}
        align="center"
        style={{ flexShrink: 1 }}
      >
        {label}
      </T>
    </Pressable>
  );
}
