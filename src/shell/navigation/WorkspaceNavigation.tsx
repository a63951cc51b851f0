/*
 * Puts together the theme, the workspace and the stack of root screens for the signed-in account,
 * with the helpers that follow its navigation. One bridge joins the router to the workspace:
 * `RouteWatch` tells it each path, and `WorkspaceProvider` receives it to open pages with. The
 * stack, the overlays and the other helpers stand inside the provider, so they can use its
 * workspace.
 */
import { ThemeProvider, useNavigationContainerRef, useRouter } from 'expo-router';
import { findFocusedRoute } from 'expo-router/react-navigation';
import { useMemo } from 'react';
import { useAuthenticatedAccount } from '@/api';
import { finishCallDetailsTransition } from '@/features/call-details/presence/callDetailsNavigation';
import { WorkspaceProvider } from '@/workspace';
import { Stack } from '@/platform/stack';
import { UnrecordedInMotion } from '@/platform/unrecorded';
import { useTokens } from '@/ui';
import { OwnerAlertHandoff } from '@/workspace/handoffs/OwnerAlertHandoff';
import { TelHandoff } from '@/workspace/handoffs/TelHandoff';
import { WorkspaceOverlays } from '../overlays/WorkspaceOverlays';
import {
  arrowListeners,
  navigationTheme,
  rootRoutes,
  rootStackRoutes,
  useStackScreenOptions,
} from '@/ui/stacks';
import { BackToAccount } from './BackToAccount';
import { CloseSheetOnNavigation } from './CloseSheetOnNavigation';
import { createNavigationBridge } from './navigationBridge';
import { RouteWatch } from './RouteWatch';
import { SnackbarAccount } from './SnackbarAccount';

/**
 * The names come from the table of routes, so a route added there gets its `Stack.Screen` without
 * a change here.
 */
const rootScreens = Object.keys(rootStackRoutes);

// The router's own event for this doesn't come from a screen that has been taken away.
const nativeStack = { onFinishTransitioning: () => finishCallDetailsTransition() };

/** The screens of one account, and the workspace that they share. */
export function WorkspaceNavigation() {
  const tokens = useTokens();
  // The id is the key of `WorkspaceProvider`. Another account therefore mounts the provider and
  // all within it anew, and no component state passes from one person to the next.
  const { account } = useAuthenticatedAccount();
  const router = useRouter();
  const container = useNavigationContainerRef();
  // The bridge remembers the path that is shown. Made anew on each draw, it would begin at `/`
  // again and lose where the owner is.
  const { bridge, noteRoute } = useMemo(
    () => createNavigationBridge(router, container),
    [router, container],
  );
  // `RouteWatch` stands outside the keyed provider, so it goes on noting paths when the account
  // changes. The hooks called among the props run on every draw and must not end up behind a
  // condition.
  return (
    <ThemeProvider value={useMemo(() => navigationTheme(tokens), [tokens])}>
      <RouteWatch onRoute={noteRoute} />
      <WorkspaceProvider key={account.id} bridge={bridge}>
        <TelHandoff />
        <OwnerAlertHandoff />
        <Stack
          layout={({ state, children }) => (
            // A link may open a page alone that is see-through, as a sheet over others.
            <UnrecordedInMotion
              front={findFocusedRoute(state)?.key}
              style={{ flex: 1, backgroundColor: tokens.hex.groupedBackground }}
            >
              {children}
            </UnrecordedInMotion>
          )}
          screenOptions={useStackScreenOptions(rootRoutes)}
          screenListeners={arrowListeners}
          unstable_nativeProps={nativeStack}
        >
          {rootScreens.map((name) => (
            <Stack.Screen key={name} name={name} />
          ))}
        </Stack>
        <WorkspaceOverlays />
        <CloseSheetOnNavigation />
        <SnackbarAccount />
        <BackToAccount />
      </WorkspaceProvider>
    </ThemeProvider>
  );
}
