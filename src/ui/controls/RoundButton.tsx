import { useTokens } from '../theme';
import { BareButton, type BareButtonProps } from './BareButton';

export type RoundButtonProps = Omit<BareButtonProps, 'ripple' | 'style'> & {
  rippleRadius?: number;
};

/** A touch target around a glyph or an avatar, without a ground of its own. */
export function RoundButton({ rippleRadius, ...button }: RoundButtonProps) {
  const { touchTarget } = useTokens();
  const radius = touchTarget / 2;
  return (
    <BareButton
      {...button}
      ripple={{ borderless: true, radius: rippleRadius ?? radius }}
      style={{
        width: touchTarget,
        height: touchTarget,
        borderRadius: radius,
        alignItems: 'center',
        justifyContent: 'center',
      }}
    />
  );
}
