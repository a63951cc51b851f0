import { waitingForNativeHistory } from '@/data';
import type { WorkspaceSnapshot } from '@/domain';
import {
  emptyHistoricalLines,
  emptyList,
  hasHistory,
  type WorkspaceSetters,
  type WorkspaceState,
} from './workspaceState';

type Listed = 'conversationReads' | 'callFollowUps' | 'meetingBots' | 'historicalLines';

/** What the phone object shows of the sync: neutral values until the account is hydrated. */
export type WorkspaceSyncView = Pick<
  WorkspaceState,
  | 'reachable'
  | 'hydrationState'
  | 'dataProvenance'
  | 'workspaceIdentity'
  | 'localStorageError'
  | 'loading'
  | 'selectedLineId'
> &
  Pick<WorkspaceSnapshot, 'messages' | 'lines' | 'meetingCalendarUpdatedAt'> &
  Required<Pick<WorkspaceSnapshot, Listed>> & {
    /** Authorised, hydrated and in reach of the service. */
    connected: boolean;
    /** The service is out of reach, and neither it nor the device has given calls or texts. */
    historyUnavailable: boolean;
    meetingContacts: WorkspaceSnapshot['contacts'];
    setSelectedLineId(lineId: string): void;
  };

/** What `useWorkspaceSync` gives the other parts of the personal phone. */
export type WorkspaceSyncState = WorkspaceState & {
  setters: WorkspaceSetters;
  /** `data`, but empty until the account is hydrated. */
  visibleData: WorkspaceSnapshot;
  connected: boolean;
  view: WorkspaceSyncView;
  /** Refuses a change of the service unless what is shown came from it and it is in reach. */
  requireConnection(): void;
};

export function workspaceSyncView(
  state: WorkspaceState,
  { authorized, setSelectedLineId }: { authorized: boolean; setSelectedLineId(id: string): void },
): WorkspaceSyncView {
  const { data, hydrationState } = state;
  const history = hasHistory(data);
  // Ten years of history take longer, and are on their way for as long as the service is in reach.
  const waitIsOver = state.historyDeadlineReached && state.reachable === false;
  return {
    connected: authorized && state.reachable === true,
    reachable: state.reachable,
    hydrationState,
    historyUnavailable: hydrationState !== 'fresh' && waitIsOver && !history,
    dataProvenance: state.dataProvenance,
    workspaceIdentity: state.workspaceIdentity,
    localStorageError: state.localStorageError,
    loading: state.loading || waitingForNativeHistory(hydrationState, history, waitIsOver),
    selectedLineId: state.selectedLineId,
    setSelectedLineId,
    ...workspaceLists(data),
    meetingBots: data.meetingBots ?? emptyList,
    meetingCalendarUpdatedAt: data.meetingCalendarUpdatedAt,
    meetingContacts: data.contacts,
  };
}

/** The lists that the phone shows just as the workspace has them. */
export function workspaceLists(data: WorkspaceSnapshot) {
  return {
    lines: data.lines,
    historicalLines: data.historicalLines ?? emptyHistoricalLines,
    messages: data.messages,
    conversationReads: data.conversationReads ?? emptyList,
    callFollowUps: data.callFollowUps ?? emptyList,
  };
}
