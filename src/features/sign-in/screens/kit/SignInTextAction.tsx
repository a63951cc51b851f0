/*
 * Draws a centred row with an optional leading node and a label, at least as tall as the theme's
 * touch target. The label is also the accessible name.
 */
import type { ReactNode } from 'react';
import { BareButton, T, useTokens } from '@/ui';

export type SignInTextActionProps = {
  label: string;
  /**
   * The one thing that disables the button; it dims to 0.4 and shows no spinner.
   */
  busy?: boolean;
  onPress: () => void;
  accessibilityHint?: string;
  leading?: ReactNode;
  /**
   * 'label' takes the ordinary text colour; left out, the text has the tint's.
   */
  tone?: 'tint' | 'label';
};

/** A quiet button of text alone. */
export function SignInTextAction({
  label,
  busy,
  onPress,
  accessibilityHint,
  leading,
  tone = 'tint',
}: SignInTextActionProps) {
  const { radius, space, touchTarget } = useTokens();
  return (
    <BareButton
      label={label}
      accessibilityHint={accessibilityHint}
      disabled={busy}
      disabledOpacity={0.4}
      onPress={onPress}
      style={{
        flexDirection: 'row',
        alignItems: 'center',
        alignSelf: 'center',
        minHeight: touchTarget,
        paddingHorizontal: space.lg,
        paddingVertical: space.sm,
        borderRadius: radius.capsule,
        overflow: 'hidden',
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
    </BareButton>
  );
}
