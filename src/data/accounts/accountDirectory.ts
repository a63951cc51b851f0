import { connectionLost } from '@/api';
import {
  createTurns,
  type DirectoryInvitation,
  failureMessage,
  personalSummary,
  type WorkspaceKind,
  type WorkspaceMutationResponse,
  type WorkspaceOverview,
} from '@/domain';
import { onBackOnline } from '@/platform/backOnline';
import { isAppActive, onForeground } from '@/platform/foreground';
import { hasAccountChoice } from '@/presentation';
import { createStore, shareStructure } from '@/state';
import { hadAccountChoice, keepAccountChoice } from '../keys/accountChoice';
import { workspaceAccessDenied } from './accessDenied';
import {
  createDirectoryCommands,
  readDirectory,
  readOverview,
  type SharedAccountCommand,
} from './directoryRequests';
import {
  type AccountSelectionMode,
  type DirectoryState,
  initialDirectoryState,
  listedAccount,
  ownMembershipId,
  recordMove,
} from './directoryState';

const POLL_MS = 30_000;

/** A command, or a way to make it of the account as it is when its turn comes. */
export type AccountCommand =
  | SharedAccountCommand
  | ((overview: WorkspaceOverview) => SharedAccountCommand);

export type DirectoryActions = {
  /** Never fails: a failure shows as the `error`. Gives the overview that it has brought, if any. */
  refresh(): Promise<WorkspaceOverview | null>;
  /** An id that is neither listed nor invited to is ignored. */
  select(id: string, mode?: AccountSelectionMode): void;
  /** For an account that the service has just named: no test, and no read. */
  selectConfirmed(id: string): void;
  returnToPreviousAccount(): void;
  mutate(
    id: string,
    command: SharedAccountCommand,
    expectedRevision: number,
  ): Promise<WorkspaceMutationResponse>;
  /** Waits for the account's earlier changes, which would else refuse it by raising the revision. */
  change(id: string, command: AccountCommand): Promise<WorkspaceMutationResponse>;
  /** With the revision as last read, so that a join which was refused as stale can be repeated. */
  acceptInvitation(invitation: DirectoryInvitation): Promise<WorkspaceMutationResponse>;
  /** Selects the new account, unless whoever asked for it has gone on to something else. */
  create(
    kind: WorkspaceKind,
    name: string,
    isAwaited?: () => boolean,
  ): Promise<WorkspaceMutationResponse>;
};

/** The accounts that one signed-in user can show, and which of them is shown. */
export function createAccountDirectory(accountId: string, startsAuthorized: boolean) {
  const personal = personalSummary(accountId);
  const store = createStore(
    initialDirectoryState(personal, startsAuthorized, hadAccountChoice(accountId)),
  );
  const commands = createDirectoryCommands(accountId);
  let authorized = startsAuthorized;
  /** A newer read, another selection and the end of the session each make a read leave no trace. */
  let reads = 0;

  function update(fields: Partial<DirectoryState>): void {
    store.set((state) => shareStructure(state, { ...state, ...fields }));
  }

  commands.creationsUnderWay.subscribe(() => {
    const underWay = commands.creationsUnderWay.get();
    update({ checkingCreation: underWay.some(({ checking }) => checking) });
  });

  async function refresh(): Promise<WorkspaceOverview | null> {
    if (!authorized) return null;
    const read = (reads += 1);
    const isCurrent = () => read === reads;
    const outcome = await readSelected(isCurrent).catch(afterFailure);
    if (!isCurrent()) return null;
    update({ ...outcome, loading: false, settled: true });
    return outcome.overview ?? null;
  }

  async function readSelected(isCurrent: () => boolean): Promise<Partial<DirectoryState>> {
    const directory = await readDirectory();
    if (!isCurrent()) return {};
    const { selectedId, memberships: known, hasChoice: hadChoice } = store.get();
    const hasChoice = hasAccountChoice(directory);
    if (hasChoice !== hadChoice) keepAccountChoice(accountId, hasChoice);
    const memberships = Object.fromEntries(directory.workspaces.map(({ id }) => [id, known[id]]));
    update({ directory, hasChoice, memberships });
    const succeeded = { error: null, deniedWorkspaceId: undefined };
    const { kind } = listedAccount(directory, selectedId) ?? personal;
    if (kind === 'personal') return { ...succeeded, selectedId: accountId, overview: null };
    try {
      const overview = await readOverview(selectedId);
      const membership = { [overview.workspace.id]: ownMembershipId(overview) };
      return { ...succeeded, overview, memberships: { ...memberships, ...membership } };
    } catch (failure) {
      if (!workspaceAccessDenied(failure)) throw failure;
      return {
        ...afterFailure(failure),
        overview: null,
        deniedWorkspaceId: selectedId,
        memberships: { ...memberships, [selectedId]: undefined },
      };
    }
  }

  /** A read that fails otherwise says nothing about the account shown, so its pages stay. */
  const afterFailure = (failure: unknown): Partial<DirectoryState> => ({
    error: failureMessage(failure, "Couldn't load your accounts."),
  });

  function show(id: string, mode: AccountSelectionMode): void {
    reads += 1;
    const move = recordMove(store.get(), id, mode);
    update({ move, selectedId: id, overview: null, error: null, loading: authorized });
  }

  function select(id: string, mode: AccountSelectionMode = 'chosen'): void {
    const { directory } = store.get();
    const isInvited = directory.invitations.some(({ workspaceId }) => workspaceId === id);
    if (!isInvited && !listedAccount(directory, id)) return;
    show(id, mode);
    void refresh();
  }

  const changes = new Map<string, { inTurn: ReturnType<typeof createTurns>; revision: number }>();

  function change(id: string, command: AccountCommand) {
    const account = changes.get(id) ?? { inTurn: createTurns(), revision: 0 };
    changes.set(id, account);
    return account.inTurn(async () => {
      // Another account may be shown by now, or a poll have overtaken the read after the last change.
      const { overview: shown } = store.get();
      const isFresh = shown?.workspace.id === id && shown.workspace.revision >= account.revision;
      const overview = isFresh ? shown : await readOverview(id);
      const sent = typeof command === 'function' ? command(overview) : command;
      const { revision } = overview.workspace;
      const answer = await sendUntilHeard(id, sent, revision, ownMembershipId(overview));
      account.revision = answer.revision;
      return answer;
    });
  }

  /** The service acts only once on a request, so one whose answer was lost is sent again to hear it. */
  async function sendUntilHeard(
    id: string,
    command: SharedAccountCommand,
    revision: number,
    ownMembership?: string,
  ) {
    const send = () => actions.mutate(id, command, revision);
    try {
      return await send();
    } catch (failure) {
      if (!connectionLost(failure)) throw failure;
      // Who has left the account is told nothing about it any more.
      const leaves = command.type === 'remove_member' && command.membershipId === ownMembership;
      const hasLeft = leaves && !listedAccount(store.get().directory, id);
      return hasLeft ? { workspaceId: id, revision } : send();
    }
  }

  const actions: DirectoryActions = {
    refresh,
    select,
    selectConfirmed: (id) => show(id, 'chosen'),
    returnToPreviousAccount() {
      const { move } = store.get();
      if (move) select(move.from);
    },
    mutate: (id, command, expectedRevision) =>
      commands.mutate(id, command, expectedRevision).finally(refresh),
    change,
    acceptInvitation(invitation) {
      const { id, workspaceId, revision } =
        store.get().directory.invitations.find((read) => read.id === invitation.id) ?? invitation;
      return sendUntilHeard(workspaceId, { type: 'accept_invitation', invitationId: id }, revision);
    },
    async create(kind, name, isAwaited = () => true) {
      const answer = await commands.create(kind, name, store.get().directory.workspaces);
      if (isAwaited()) show(answer.workspaceId, 'chosen');
      await refresh();
      return answer;
    },
  };

  /** Reads for as long as the service stands by the session; the function that comes back ends that. */
  function follow(): () => void {
    authorized = true;
    const poll = () => void refresh();
    queueMicrotask(poll);
    const pollInFront = () => void (isAppActive() && poll());
    const timer = setInterval(pollInFront, POLL_MS);
    const leaveForeground = onForeground(poll);
    const leaveNetwork = onBackOnline(pollInFront);
    return () => {
      authorized = false;
      commands.stop();
      reads += 1;
      clearInterval(timer);
      leaveForeground();
      leaveNetwork();
    };
  }

  return { personal, store, actions, follow };
}
