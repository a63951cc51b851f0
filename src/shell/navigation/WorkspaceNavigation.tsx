import { Stack, ThemeProvider, useNavigationContainerRef, useRouter } from 'expo-router';
import { StatusBar } from 'expo-status-bar';
import { useMemo } from 'react';
import { useAuthenticatedAccount } from '@/api';
import { finishCallDetailsTransition } from '@/call-details/finishCallDetailsTransition';
import { WorkspaceProvider } from '@/data/WorkspaceProvider';
import { useTokens } from '@/ui';
import { OwnerAlertHandoff } from '@/voice/OwnerAlertHandoff';
import { WorkspaceOverlays } from '../overlays/WorkspaceOverlays';
import { navigationTheme, rootRoutes, rootStackRoutes, useStackScreenOptions } from '../stacks';
import { BackToAccount } from './BackToAccount';
import { CloseSheetOnNavigation } from './CloseSheetOnNavigation';
import { createNavigationBridge } from './navigationBridge';
import { RouteWatch } from './RouteWatch';

const rootScreens = Object.keys(rootStackRoutes);

/** The screens of one account, and the workspace that they share. */
export function WorkspaceNavigation() {
  const tokens = useTokens();
  const { account } = useAuthenticatedAccount();
  const router = useRouter();
  const container = useNavigationContainerRef();
  const { bridge, noteRoute } = useMemo(
    () => createNavigationBridge(router, container),
    [router, container],
  );
  return (
    <ThemeProvider value={useMemo(() => navigationTheme(tokens), [tokens])}>
      <RouteWatch onRoute={noteRoute} />
      <WorkspaceProvider key={account.id} bridge={bridge}>
        <OwnerAlertHandoff />
        <StatusBar style={tokens.scheme === 'dark' ? 'light' : 'dark'} />
        <Stack
          screenOptions={useStackScreenOptions(rootRoutes)}
          screenListeners={{ transitionEnd: finishCallDetailsTransition }}
        >
          {rootScreens.map((name) => (
            <Stack.Screen key={name} name={name} />
          ))}
        </Stack>
        <WorkspaceOverlays />
        <CloseSheetOnNavigation />
        <BackToAccount />
      </WorkspaceProvider>
    </ThemeProvider>
  );
}
