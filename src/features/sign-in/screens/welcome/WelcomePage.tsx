/*
 * Lays out the welcome page: the picture and the promise at the top, the ways to sign in at the
 * foot. It passes the sign-in props through to the methods and keeps one piece of state, whether
 * the sheet with the other ways is open. The methods ask for the sheet, and the sheet leads to the
 * e-mail sign-in. While the providers are loading, `SplashHold` is mounted as well.
 */
import { useState } from 'react';
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { SplashHold } from '@/ui/splash';
import { T, useTokens } from '@/ui';
import { WelcomeVersion } from '../kit';
import { OtherWaysSheet } from './OtherWaysSheet';
import { WelcomeHero } from './WelcomeHero';
import { WelcomeMethods, type WelcomeMethodsProps } from './WelcomeMethods';

/**
 * `onOtherWays` is left out because the page answers it itself, by opening the sheet; `onEmail` is
 * added for the sheet and isn't passed to the methods.
 */
export type WelcomePageProps = Omit<WelcomeMethodsProps, 'onOtherWays'> & { onEmail: () => void };

/** What the app promises, and the ways in. */
export function WelcomePage({ onEmail, ...methods }: WelcomePageProps) {
  const { colors, space } = useTokens();
  const insets = useSafeAreaInsets();
  const [otherWays, setOtherWays] = useState(false);
  // The content grows to at least the height of the window, and `space-between` then pushes the
  // two parts to its ends. If they need more room, as with large text, the page scrolls and the
  // gap still parts them. The insets are added to the padding, so the background reaches the edges
  // but the content doesn't.
  return (
    <View style={{ flex: 1, backgroundColor: colors.groupedBackground }}>
      {methods.socialProviders.loading && <SplashHold />}
      <ScrollView
        contentContainerStyle={{
          flexGrow: 1,
          paddingTop: insets.top + space.xxl,
          paddingBottom: insets.bottom + space.lg,
          paddingLeft: insets.left + space.xxl,
          paddingRight: insets.right + space.xxl,
        }}
      >
        <View
          style={{
            flexGrow: 1,
            width: '100%',
            maxWidth: 480,
            alignSelf: 'center',
            justifyContent: 'space-between',
            gap: space.xxxl,
          }}
        >
          <WelcomeIntro />
          <WelcomeMethods {...methods} onOtherWays={() => setOtherWays(true)} />
        </View>
      </ScrollView>
      <OtherWaysSheet shown={otherWays} onClose={() => setOtherWays(false)} onEmail={onEmail} />
    </View>
  );
}

/**
 * The headline grows with the system's text size only up to 1.15 times; the paragraph below has no
 * such limit here.
 */
function WelcomeIntro() {
  const { space } = useTokens();
  return (
    <View style={{ alignItems: 'flex-start', gap: space.md }}>
      <WelcomeHero />
      <T
        variant="displayMedium"
        emphasized
        role="heading"
        maxFontSizeMultiplier={1.15}
        style={{ lineHeight: 50 }}
      >
        {'Every call,\nwith context'}
      </T>
      <T variant="bodyLarge" color="labelSecondary">
        A phone number that lives in your account, and an assistant that answers for you.
      </T>
      <WelcomeVersion />
    </View>
  );
}
