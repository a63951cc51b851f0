/*
 * Gives the views beneath it the signed-in user's accounts, the selected one and the actions on
 * them. A directory is made for each account id and keeps its state in a store, which is merged
 * with the selection derived from it into the context value. The directory reads from the service
 * only while the session is authorized.
 */
import {
  createContext,
  type ReactNode,
  useContext,
  useLayoutEffect,
  useMemo,
  useState,
} from 'react';
import { useAuthenticatedAccount } from '@/api';
import { useStore } from '@/state';
import { createAccountDirectory, type DirectoryActions } from './accountDirectory';
import {
  type AccountSelection,
  accountSelection,
  type AccountSummary,
  type DirectoryState,
} from './directoryState';

export type SharedWorkspaces = Omit<DirectoryState, 'memberships' | 'move'> &
  AccountSelection &
  DirectoryActions & { serverAuthorized: boolean };

export const SharedWorkspacesContext = createContext<SharedWorkspaces | undefined>(undefined);

export function useSharedWorkspaces(): SharedWorkspaces {
  const workspaces = useContext(SharedWorkspacesContext);
  if (!workspaces) throw new Error('Shared workspaces require their provider.');
  return workspaces;
}

/**
 * Gives undefined outside a provider, where `useSharedWorkspaces` throws.
 */
export function useSelectedAccount(): AccountSummary | undefined {
  return useContext(SharedWorkspacesContext)?.selected;
}

export function SharedWorkspacesProvider({ children }: { children?: ReactNode }) {
  const { account } = useAuthenticatedAccount();
  // The key remounts everything beneath for another user, so no state of the former directory is
  // carried over.
  return <AccountsOfUser key={account.id}>{children}</AccountsOfUser>;
}

function AccountsOfUser({ children }: { children: ReactNode }) {
  const { account, serverAuthorized } = useAuthenticatedAccount();
  // The initializer runs once, so a later authorization reaches the directory through `follow`
  // alone.
  const [{ personal, store, actions, follow }] = useState(() =>
    createAccountDirectory(account.id, serverAuthorized),
  );
  // Before the effects of the views beneath, which may select an account as soon as that is allowed.
  useLayoutEffect(() => (serverAuthorized ? follow() : undefined), [serverAuthorized, follow]);
  const state = useStore(store);
  const workspaces = useMemo<SharedWorkspaces>(
    () => ({ ...state, ...accountSelection(state, personal), ...actions, serverAuthorized }),
    [state, personal, actions, serverAuthorized],
  );
  return <SharedWorkspacesContext value={workspaces}>{children}</SharedWorkspacesContext>;
}
