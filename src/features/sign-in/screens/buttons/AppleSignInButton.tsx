/*
 * Two Apple buttons that share one table of colours, picked by the theme's scheme.
 * `AppleSignInButton` draws its own pressable and sizes logo and text from a height.
 * `AppleWelcomeButton` hands its label and mark to the sign-in kit, as a capsule or as a line of
 * text. Both draw the logo through `AppleMark`.
 */
import { View } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { T, useFontScale, useTokens } from '@/ui';
import { SignInCapsule, SignInTextAction } from '../kit';
import { appleLogoBlack, appleLogoWhite, AppleMark } from './ProviderMark';

/** Apple's button is black, or white on dark pages; `quiet` is the logo on the page itself. */
const appleLooks = {
  light: { fill: '#000000', ink: '#ffffff', logo: appleLogoWhite, quietLogo: appleLogoBlack },
  dark: { fill: '#ffffff', ink: '#000000', logo: appleLogoBlack, quietLogo: appleLogoWhite },
};

export type AppleSignInButtonProps = { disabled: boolean; height?: number; onPress: () => void };

/** Apple's own button, "Continue with Apple". */
export function AppleSignInButton({ disabled, height = 54, onPress }: AppleSignInButtonProps) {
  const fontScale = useFontScale();
  const { fill, ink, logo } = appleLooks[useTokens().scheme];
  // Larger text makes the button taller, but smaller text doesn't shrink it: a height of 54
  // becomes 81 at a scale of 1.5 and stays 54 at 0.8.
  const minHeight = height * Math.max(1, fontScale);
  // Derived from the unscaled `height`, so 54 gives a size of 23.22 and a line height of about
  // 27.9.
  const fontSize = height * 0.43;
  return (
    <Pressable
      role="button"
      aria-label="Continue with Apple"
      aria-disabled={disabled}
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => ({
        width: '100%',
        minHeight,
        justifyContent: 'center',
        paddingEnd: '8%',
        borderRadius: 28,
        overflow: 'hidden',
        backgroundColor: fill,
        opacity: disabled ? 0.55 : pressed ? 0.72 : 1,
      })}
    >
      <View style={{ flexDirection: 'row', alignItems: 'center', justifyContent: 'center' }}>
        <AppleMark logo={logo} height={minHeight} />
        <T
          align="center"
          weight="500"
          style={{ flexShrink: 1, color: ink, fontSize, lineHeight: fontSize * 1.2 }}
        >
          Continue with Apple
        </T>
      </View>
    </Pressable>
  );
}

export type AppleWelcomeButtonProps = {
  disabled: boolean;
  /** A line of text, for where another provider stands first. */
  quiet?: boolean;
  onPress: () => void;
};

export function AppleWelcomeButton({ disabled, quiet, onPress }: AppleWelcomeButtonProps) {
  const { fill, ink, logo, quietLogo } = appleLooks[useTokens().scheme];
  const label = 'Sign in with Apple';
  // Copies only the colour, which drops the logo's ground, so `AppleMark` draws no rectangle and
  // the capsule or page shows around the logo.
  const mark = ({ color }: typeof logo, height: number) => (
    <AppleMark logo={{ color }} height={height} />
  );
  // The quiet form takes `disabled` as `busy`, and its logo contrasts with the page instead of
  // with a fill.
  return quiet ? (
    <SignInTextAction
      label={label}
      tone="label"
      busy={disabled}
      leading={mark(quietLogo, 32)}
      onPress={onPress}
    />
  ) : (
    <SignInCapsule
      label={label}
      inverse={{ fill, ink }}
      disabled={disabled}
      // The mark's canvas has room around the logo, which the capsule gives it already.
      leading={<View style={{ margin: -8 }}>{mark(logo, 44)}</View>}
      onPress={onPress}
    />
  );
}
