/*
 * Offers a retry, a way to another account and the system call recovery when an account can't be
 * confirmed. It holds no state: the caller says whether a check is running, and that disables the
 * retry button and changes its label.
 */
import { ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { EmptyState, useTokens } from '@/ui';
import { SignInTextAction } from '../screens/kit';
import { SystemCallRecovery } from '../screens/SystemCallRecovery';

type Props = { checking: boolean; onRetry: () => void; onUseDifferentAccount: () => void };

/** Shown when somebody has signed in but the service can't be reached to confirm it. */
export function AccountUnreachable({ checking, onRetry, onUseDifferentAccount }: Props) {
  const { colors, space } = useTokens();
  const insets = useSafeAreaInsets();
  // The content grows to at least the height of the screen and the empty state takes what is left
  // over, which puts the other actions at the bottom. On a short screen the page scrolls instead.
  return (
    <ScrollView
      style={{ backgroundColor: colors.groupedBackground }}
      contentContainerStyle={{
        flexGrow: 1,
        paddingTop: insets.top,
        paddingBottom: Math.max(insets.bottom, space.lg),
        paddingHorizontal: space.xxl,
      }}
    >
      <View style={{ flexGrow: 1 }}>
        <EmptyState
          glyph="wifi_off"
          title="Can't reach your account"
          detail="You're signed in, but the app can't confirm your account yet. It tries again on its own when you're back online."
          action={{
            label: checking ? 'Checking…' : 'Try again',
            disabled: checking,
            onPress: onRetry,
          }}
        />
      </View>
      <SignInTextAction label="Use a different account" onPress={onUseDifferentAccount} />
      <SystemCallRecovery />
    </ScrollView>
  );
}
