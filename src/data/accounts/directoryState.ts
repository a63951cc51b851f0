import type { WorkspaceDirectoryView, WorkspaceOverview, WorkspaceSummary } from '@/domain';

export type AccountSummary = WorkspaceSummary;

/** "answered": the app moved by itself. "visit": it comes back by itself. */
export type AccountSelectionMode = 'chosen' | 'answered' | 'visit';

export type DirectoryState = {
  /** Personal comes first. */
  directory: WorkspaceDirectoryView;
  /** There is another account to choose or to join. Until they are read: there was one last time. */
  hasChoice: boolean;
  selectedId: string;
  /** Of the selected shared account, once it is read. */
  overview: WorkspaceOverview | null;
  loading: boolean;
  error: string | null;
  /** The account that was selected when a read was refused. */
  deniedWorkspaceId: string | undefined;
  /** The answer to a new account was lost, and it is being looked for. */
  checkingCreation: boolean;
  /** The first read has ended, well or not. */
  settled: boolean;
  /** The user's membership in each shared account, as last seen. */
  memberships: Readonly<Record<string, string | undefined>>;
  /** From where the app moved on by itself, and where it is now. */
  move: { from: string; to: string } | null;
};

export type AccountSelection = {
  selected: AccountSummary;
  membershipId: string | undefined;
  /** Names the selected account as this member sees it; ends in ":loading" while that is unknown. */
  contextKey: string;
  /** The same, but it keeps the membership while the overview is read again. */
  reviewContextKey: string;
  /** The account that was shown before the app moved on by itself. */
  previousAccount: AccountSummary | null;
  /** Names that move. */
  accountMove: string | null;
};

/** In place of a membership that hasn't been read. */
const UNKNOWN = 'loading';

export function initialDirectoryState(
  personal: AccountSummary,
  loading: boolean,
  hadChoice: boolean,
): DirectoryState {
  return {
    directory: { workspaces: [personal], invitations: [] },
    hasChoice: hadChoice,
    selectedId: personal.id,
    overview: null,
    loading,
    error: null,
    deniedWorkspaceId: undefined,
    checkingCreation: false,
    settled: false,
    memberships: {},
    move: null,
  };
}

export function listedAccount({ workspaces }: WorkspaceDirectoryView, id: string | undefined) {
  return workspaces.find((account) => account.id === id);
}

export function ownMembershipId(overview: WorkspaceOverview | null): string | undefined {
  return overview?.members.find(({ isYou }) => isYou)?.id;
}

export function recordMove(
  { move, selectedId }: DirectoryState,
  to: string,
  mode: AccountSelectionMode,
): DirectoryState['move'] {
  if (mode === 'visit') return move;
  const from = move?.from ?? selectedId;
  return mode === 'chosen' || from === to ? null : { from, to };
}

export function accountSelection(
  state: DirectoryState,
  personal: AccountSummary,
): AccountSelection {
  const { directory, selectedId, overview, memberships, move } = state;
  const selected = listedAccount(directory, selectedId) ?? personal;
  const membershipId =
    overview?.workspace.id === selected.id ? ownMembershipId(overview) : undefined;
  const key = (membership = UNKNOWN) =>
    selected.kind === 'personal' ? selected.id : `${selected.id}:${membership}`;
  const previous = move?.from === selectedId ? undefined : listedAccount(directory, move?.from);
  return {
    selected,
    membershipId,
    contextKey: key(membershipId),
    reviewContextKey: key(memberships[selected.id]),
    previousAccount: previous ?? null,
    accountMove: move && `${move.from}>${move.to}`,
  };
}

/** Whether one context key follows another only because the membership has become known. */
export function isSameContext(before: string, key: string): boolean {
  const account = before.endsWith(`:${UNKNOWN}`) && before.slice(0, -UNKNOWN.length);
  return before === key || (account !== false && key.startsWith(account));
}
