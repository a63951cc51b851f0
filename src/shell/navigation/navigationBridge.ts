/*
 * Turns the workspace's requests for a section, a contact or a conversation into moves of the
 * router. The last path told to `noteRoute` is shared by the methods of the bridge, and the pages
 * for contacts and conversations are chosen by it, so it has to be kept up to date.
 */
import type { ImperativeRouter } from 'expo-router';
import type { NavigationContainerRefWithCurrent } from 'expo-router/react-navigation';
import { contactNavigation } from '@/features/contacts/tab/contactsSplit';
import {
  conversationNavigation,
  reuseConversation,
  type WorkspaceNavigationBridge,
} from '@/workspace';
import { showHome } from './showHome';

type Container = Pick<
  NavigationContainerRefWithCurrent<ReactNavigation.RootParamList>,
  'isReady' | 'getRootState' | 'reset'
>;

type NavigationBridge = {
  bridge: WorkspaceNavigationBridge;
  /** Is told of each path that is shown, since what opens depends on where the owner is. */
  noteRoute(path: string): void;
};

/** Lets the workspace move between screens without knowing how they are stacked. */
export function createNavigationBridge(
  router: Pick<ImperativeRouter, 'dismiss' | 'dismissTo' | 'navigate' | 'push' | 'replace'>,
  container: Container,
): NavigationBridge {
  let currentPath = '/';
  // Before the container is ready there are no pages to read. A conversation is then pushed, and
  // Home is reached as if nothing were open.
  const openPages = () => (container.isReady() ? container.getRootState() : undefined);

  const bridge: WorkspaceNavigationBridge = {
    navigate(section) {
      if (section === 'Numbers') router.push('/numbers');
      else if (section === 'Inbox') showHome(router, openPages());
      else if (section === 'Contacts') router.navigate('/contacts');
      else router.navigate('/assistant');
    },

    contact(id, lineId) {
      const { pathname } = contactNavigation(currentPath, false);
      router.push({ pathname, params: { id, lineId } });
    },

    conversation(number, lineId, callId) {
      const { pathname, replace } = conversationNavigation(currentPath, number);
      // Without a call the key `callId` is left out altogether, not passed as undefined.
      const params = { number, lineId, ...(callId && { callId }) };
      const pages = openPages();
      const open = pages && reuseConversation(pages, params);
      // A conversation that can't be reused is pushed as a new page. One that can is either
      // replaced by way of the router or shown by giving the container the state that
      // `reuseConversation` worked out.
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
