import { StatusBar } from 'expo-status-bar';
import { useTokens } from '@/ui';

/** The system's status bar, in ink that shows on the pages of the current scheme. */
export function AppStatusBar() {
  return <StatusBar style={useTokens().scheme === 'dark' ? 'light' : 'dark'} />;
}
