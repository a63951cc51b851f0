import { StatusBar } from 'expo-status-bar';
import { useTokens } from '@/ui';

/** The system's status bar in ink that shows on a page of the current scheme. */
export function PageStatusBar() {
  return <StatusBar style={useTokens().scheme === 'dark' ? 'light' : 'dark'} />;
}
