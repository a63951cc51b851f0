import { useMemo, type PropsWithChildren } from 'react';
import {
  SafeAreaProvider as BrowserProvider,
  SafeAreaInsetsContext,
  useSafeAreaInsets,
} from 'react-native-safe-area-context';

const STATUS_BAR_HEIGHT = 24;

/** A phone always has a status bar, and the screens count on its room above their first row. */
export function SafeAreaProvider({ children }: PropsWithChildren) {
  return (
    <BrowserProvider>
      <BelowStatusBar>{children}</BelowStatusBar>
    </BrowserProvider>
  );
}

function BelowStatusBar({ children }: PropsWithChildren) {
  const own = useSafeAreaInsets();
  const insets = useMemo(() => ({ ...own, top: Math.max(own.top, STATUS_BAR_HEIGHT) }), [own]);
  return <SafeAreaInsetsContext value={insets}>{children}</SafeAreaInsetsContext>;
}
