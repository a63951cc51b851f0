/*
 * Centres a loading indicator and its caption in a live view, with the caller's children beneath
 * them.
 */
import type { ViewProps } from 'react-native';
import { LiveView } from '@/platform/liveView';
import { LoadingIndicator } from '../motion';
import { T } from '../text';
import { useTokens } from '../theme';

/** Fills the screen while there is nothing of an account to show yet. */
export function PhoneLoading({ children, ...view }: ViewProps) {
  const { colors, space } = useTokens();
  // `style` comes after the spread, so it replaces one from the caller. The caption is hidden from
  // screen readers, as the indicator's label already says the same.
  return (
    <LiveView
      {...view}
      style={{
        flex: 1,
        alignItems: 'center',
        justifyContent: 'center',
        gap: space.md,
        backgroundColor: colors.groupedBackground,
      }}
    >
      <LoadingIndicator label="Loading your phone" />
      <T variant="bodyMedium" color="labelSecondary" aria-hidden>
        Loading your phone…
      </T>
      {children}
    </LiveView>
  );
}
