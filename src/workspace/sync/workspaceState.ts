import type { HydrationState, LocalState } from '@/data';
import type { HistoricalLine, WorkspaceSnapshot } from '@/domain';
import { fieldSetter, patchStore, type Patch, type Store, type Update } from '@/state';

export type DataProvenance = 'none' | 'cache' | 'network';

/** What the phone holds of the personal workspace. */
export type WorkspaceState = LocalState & {
  data: WorkspaceSnapshot;
  /** The device's copy is being read. */
  loading: boolean;
  hydrationState: HydrationState;
  dataProvenance: DataProvenance;
  workspaceIdentity: string;
  /** The last failure to read or write the device's copy. */
  localStorageError: string | null;
  historyDeadlineReached: boolean;
  /** Unknown until the service has answered or failed to. */
  reachable: boolean | undefined;
};

/** Refuses what can only be changed while it is known as the service has it. */
export const RECONNECT_FIRST = 'Reconnect before changing your phone service.';

type Setter<Name extends keyof WorkspaceState> = (update: Update<WorkspaceState[Name]>) => void;

export type WorkspaceSetters = {
  /** Changes several fields in one step; a change that changes nothing draws nothing. */
  change(patch: Patch<WorkspaceState>): void;
  setData: Setter<'data'>;
  setSelectedLineId: Setter<'selectedLineId'>;
  setLocalStorageError: Setter<'localStorageError'>;
};

/** Stands for every list that a workspace lacks, so that its absence never looks like a change. */
export const emptyList: never[] = [];

export const emptyHistoricalLines: readonly HistoricalLine[] = emptyList;

export const emptyWorkspace: WorkspaceSnapshot = {
  lines: emptyList,
  calls: emptyList,
  messages: emptyList,
  contacts: emptyList,
};

export const initialWorkspaceState: WorkspaceState = {
  data: emptyWorkspace,
  loading: true,
  selectedLineId: '',
  hydrationState: 'loading',
  dataProvenance: 'none',
  workspaceIdentity: '',
  localStorageError: null,
  historyDeadlineReached: false,
  deviceContacts: emptyList,
  sourceContacts: emptyList,
  reachable: undefined,
};

export function createWorkspaceSetters(store: Store<WorkspaceState>): WorkspaceSetters {
  return {
    change: (patch) => patchStore(store, patch),
    setData: fieldSetter(store, 'data'),
    setSelectedLineId: fieldSetter(store, 'selectedLineId'),
    setLocalStorageError: fieldSetter(store, 'localStorageError'),
  };
}

export function hasHistory({ calls, messages }: WorkspaceSnapshot): boolean {
  return calls.length > 0 || messages.length > 0;
}

/** A workspace that names no owner is taken for the account's. */
export function belongsTo({ ownerAccountId }: { ownerAccountId?: string }, accountId: string) {
  return !ownerAccountId || ownerAccountId === accountId;
}
