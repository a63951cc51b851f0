/*
 * Runs the app's providers and hooks without screens and hands their current state to the test.
 * The gate decides whether an account's tree is mounted; inside it, effects copy each committed
 * render into variables that the returned methods read. A caller therefore sees the app as of the
 * last commit, and must let time pass for later changes to show. After closing, a new launch is
 * needed.
 */
import { createElement, useEffect } from 'react';
import { authClient } from '@/api';
import { AuthenticatedAccountContext } from '@/api/auth/authenticatedAccount';
import { SharedWorkspacesProvider, useSharedWorkspaces } from '@/data';
import { useAuthGate } from '@/features/sign-in/gate/useAuthGate';
import { useReplySender } from '@/features/threads/reply/useReplySender';
import { forgetAccountOnDevice } from '@/shell/forgetAccountOnDevice';
import { renderHook } from '@/state/renderHook.fixture';
import { useInboxState, useWorkspaceStore, WorkspaceProvider } from '@/workspace';
import { CallSurfacesHost } from '@/workspace/handoffs/CallSurfacesHost';
import type { Sandbox } from '../../sandbox/sandbox';

export type App = ReturnType<typeof launchApp>;
export type Phone = NonNullable<ReturnType<App['phone']>>;

const bridge = { navigate() {}, contact() {}, conversation() {} };

const useInside = () => ({
  workspace: useWorkspaceStore(),
  accounts: useSharedWorkspaces(),
  inbox: useInboxState(),
  replies: useReplySender(''),
});

/** The app without its screens: the gate, and behind it the phone of whoever is signed in. */
export function launchApp() {
  let gate: ReturnType<typeof useAuthGate>;
  let open = true;
  let inside: ReturnType<typeof useInside> | undefined;
  const told = new Set<string>();

  function Inside() {
    const seen = useInside();
    // Having no dependency list, this runs after every commit, and its cleanup runs before the
    // next one and on unmount. So `inside` is set only while an account's tree is mounted.
    useEffect(() => {
      inside = seen;
      return () => (inside = undefined);
    });
    const { store } = seen.workspace;
    useEffect(
      () =>
        store.subscribe(() => {
          const { error, endNotice } = store.get().vizez;
          for (const sentence of [error, endNotice]) if (sentence) told.add(sentence);
        }),
      [store],
    );
    return createElement(CallSurfacesHost);
  }

  function Gate() {
    const seen = useAuthGate(forgetAccountOnDevice);
    // `void` keeps the assigned value from being returned, since React would take it for a cleanup
    // function.
    useEffect(() => void (gate = seen));
    if (seen.screen !== 'account' || !seen.authenticated) return null;
    const phone = createElement(WorkspaceProvider, { bridge }, createElement(Inside));
    const accounts = createElement(SharedWorkspacesProvider, null, phone);
    return createElement(AuthenticatedAccountContext, { value: seen.authenticated }, accounts);
  }

  // The hook is empty because the wrapper is what matters: Gate ignores the children it is given
  // and renders its own tree.
  const { unmount } = renderHook(() => {}, { wrapper: Gate });
  // The library checks the session by itself only once, and only where there is a window.
  void authClient.session.refetch();

  return {
    isOpen: () => open,
    /** Every sentence that the owner has been shown by itself. */
    told: (words: string) => [...told].some((sentence) => sentence.includes(words)),
    close() {
      open = false;
      unmount();
    },
    screen: () => gate.screen,

    /** What the screens would have in hand at this moment. */
    phone() {
      if (!inside) return undefined;
      const { workspace, accounts, inbox, replies } = inside;
      // Read from the store at the time of the call, so it can be newer than the accounts, inbox
      // and replies, which date from the last commit.
      const { vizez } = workspace.store.get();
      return { vizez, actions: workspace.actions, accounts, inbox, replies };
    },

    async signIn(vizezNumber: string, sandbox: Sandbox) {
      await authClient.phoneNumber.sendOtp({ vizezNumber });
      // The code is looked up only after the request for it has been answered, as the sandbox has
      // none to give before.
      await authClient.phoneNumber.verify({ vizezNumber, code: sandbox.codes.get(vizezNumber)! });
      await gate.onAuthenticated();
    },
  };
}
