import { createContext, useContext, useMemo, type ReactNode } from 'react';
import { useAuthenticatedAccount } from '@/api';

export type AccountSummary = { id: string; name: string; kind: 'personal' | 'family' | 'business' };

export type SharedWorkspaces = {
  /** The account that the app shows. */
  selected: AccountSummary;
  /** The one it showed before it moved on by itself. */
  previousAccount: AccountSummary | null;
  /** Names that move: the two accounts' ids, with ">" between them. */
  accountMove: string | null;
  returnToPreviousAccount(): void;
};

export const SharedWorkspacesContext = createContext<SharedWorkspaces | undefined>(undefined);

export function useSharedWorkspaces(): SharedWorkspaces {
  const workspaces = useContext(SharedWorkspacesContext);
  if (!workspaces) throw new Error('Shared workspaces require their provider.');
  return workspaces;
}

/** Knows the personal account alone, until the directory of shared ones is read. */
export function SharedWorkspacesProvider({ children }: { children: ReactNode }) {
  const { id } = useAuthenticatedAccount().account;
  const workspaces = useMemo<SharedWorkspaces>(
    () => ({
      selected: { id, name: 'Personal', kind: 'personal' },
      previousAccount: null,
      accountMove: null,
      returnToPreviousAccount: () => {},
    }),
    [id],
  );
  return <SharedWorkspacesContext value={workspaces}>{children}</SharedWorkspacesContext>;
}
