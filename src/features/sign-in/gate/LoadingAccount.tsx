import { View } from 'react-native';
import { SplashHold } from '@/ui/splash';
import { LoadingIndicator, T, useTokens } from '@/ui';
import { SystemCallRecovery } from '../screens/SystemCallRecovery';

/** Stands in the account's place while it isn't known who is signed in. */
export function LoadingAccount() {
  const { colors, space } = useTokens();
  return (
    <View
      aria-label="Loading account"
      aria-live="polite"
      style={{
        flex: 1,
        alignItems: 'center',
        justifyContent: 'center',
        gap: space.md,
        backgroundColor: colors.groupedBackground,
      }}
    >
      <SplashHold />
      <LoadingIndicator label="Loading your phone" />
      <T variant="subheadline" color="labelSecondary" aria-hidden>
        Loading your phone…
      </T>
      <SystemCallRecovery />
    </View>
  );
}
