/*
 * Wraps the navigation in the providers and gates it needs, from the outside in. The status bar
 * reads theme tokens and so sits under the theme. Telemetry, the developer host and the status bar
 * are siblings of the sign-in gate or lie outside it, so they are mounted whatever the gate shows.
 * Shared workspaces and navigation come innermost, after both the sign-in and the update gate. The
 * splash is held when the module loads and released from here.
 */
import { useEffect } from 'react';
import { AuthGate } from '@/features/sign-in';
import { SharedWorkspacesProvider } from '@/data';
import { KeyboardProvider } from '@/platform/keyboardViews';
import { SafeAreaProvider } from '@/platform/safeArea';
import { ThemeProvider } from '@/ui';
import { AndroidUpdateProvider } from '@/features/updates/AndroidUpdateProvider';
import { ChannelUpdateGate } from '@/features/updates/ChannelUpdateGate';
import { DeveloperHost } from '@/features/updates/developer/DeveloperHost';
import { AppStatusBar } from './AppStatusBar';
import { forgetAccountOnDevice } from './forgetAccountOnDevice';
import { WorkspaceNavigation } from './navigation/WorkspaceNavigation';
import { holdSplash, releaseSplash } from '@/ui/splash';
import { TelemetryLifecycle } from './TelemetryLifecycle';

// Everything the first frame needs is loaded; from here on there is something to wait for.
holdSplash();

/** The one tree that every screen lives in. */
export function NativeLayout() {
  // Runs once, after the first commit; the hold above has come before it, since the module's body
  // runs before any render.
  useEffect(releaseSplash, []);
  return (
    <SafeAreaProvider>
      <TelemetryLifecycle />
      <KeyboardProvider enabled={false}>
        <ThemeProvider>
          <DeveloperHost />
          <AppStatusBar />
          <AndroidUpdateProvider>
            <AuthGate forgetAccount={forgetAccountOnDevice}>
              <ChannelUpdateGate>
                <SharedWorkspacesProvider>
                  <WorkspaceNavigation />
                </SharedWorkspacesProvider>
              </ChannelUpdateGate>
            </AuthGate>
          </AndroidUpdateProvider>
        </ThemeProvider>
      </KeyboardProvider>
    </SafeAreaProvider>
  );
}
