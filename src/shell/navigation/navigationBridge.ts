import type { ImperativeRouter } from 'expo-router';
import type { NavigationContainerRefWithCurrent } from 'expo-router/react-navigation';
import { contactNavigation } from '@/features/contacts/tab/contactsSplit';
import {
  callReturnPreservesForm,
  conversationNavigation,
  type NavigatorRoute,
  type NavigatorState,
  reuseConversation,
  type WorkspaceNavigationBridge,
} from '@/workspace';

type Container = Pick<
  NavigationContainerRefWithCurrent<ReactNavigation.RootParamList>,
  'isReady' | 'getRootState' | 'reset'
>;

type NavigationBridge = {
  bridge: WorkspaceNavigationBridge;
  /** Is told of each path that is shown, since what opens depends on where the owner is. */
  noteRoute(path: string): void;
};

/** How many pages stand on one another within a page of the root's. */
function stackedIn({ state }: NavigatorRoute): number {
  if (!state || state.type === 'stack') return state?.routes.length ?? 1;
  return stackedIn(state.routes[state.index ?? 0]!);
}

/** Lets the workspace move between screens without knowing how they are stacked. */
export function createNavigationBridge(
  router: Pick<ImperativeRouter, 'dismiss' | 'dismissTo' | 'navigate' | 'push' | 'replace'>,
  container: Container,
): NavigationBridge {
  let currentPath = '/';

  /** Leaves Home alone open, so that Back leads out of the app. Beneath a form all stays. */
  function showHome(): void {
    const root: NavigatorState = container.isReady() ? container.getRootState() : { routes: [] };
    const pages = [...(root.routes[0]?.state?.routes ?? [])];
    // The sheet that asks for this is closing already.
    if (pages.at(-1)?.name === 'assistant-call') pages.pop();
    if (pages.some(({ name }) => callReturnPreservesForm(name))) return router.navigate('/inbox');
    for (const page of pages.toReversed()) {
      const within = stackedIn(page) - 1;
      if (within > 0) router.dismiss(within);
      if (page !== pages[0]) router.dismiss();
    }
    // A link may have opened a page with no section beneath, which Home then takes the place of.
    if (pages[0]?.name === '(tabs)') router.navigate('/inbox');
    else router.dismissTo('/inbox');
  }

  const bridge: WorkspaceNavigationBridge = {
    navigate(section) {
      if (section === 'Numbers') router.push('/numbers');
      else if (section === 'Inbox') showHome();
      else if (section === 'Contacts') router.navigate('/contacts');
      else router.navigate('/assistant');
    },

    contact(id, lineId) {
      const { pathname } = contactNavigation(currentPath, false);
      router.push({ pathname, params: { id, lineId } });
    },

    conversation(number, lineId, callId) {
      const { pathname, replace } = conversationNavigation(currentPath, number);
      const params = { number, lineId, ...(callId && { callId }) };
      const open = container.isReady()
        ? reuseConversation(container.getRootState(), params)
        : undefined;
      if (open?.kind !== 'reused') router.push({ pathname, params });
      else if (replace) router.replace({ pathname, params });
      else container.reset(open.state as Parameters<Container['reset']>[0]);
    },
  };

  return {
    bridge,
    noteRoute: (path) => {
      currentPath = path;
    },
  };
}
