import type { VoiceCallTracker } from '@/voice';
import type { ScreeningState } from '../contacts';
import type { NumberState } from '../numbers';
import type { VizezSession } from '../session/useVizezSession';
import type { WorkspaceFeed } from '../session/workspaceFeed';
import type { ConnectionRefs } from './connectionRefs';
import type { WorkspaceSetters } from './workspaceState';

/** The parts of the phone that an arriving workspace concerns. All of them last as long as it does. */
export type SyncContext = {
  accountId: string;
  refs: ConnectionRefs;
  setters: WorkspaceSetters;
  feed: WorkspaceFeed;
  tracker: VoiceCallTracker;
  session: Pick<
    VizezSession,
    | 'currentAccountId'
    | 'notices'
    | 'pending'
    | 'resetAccount'
    | 'setError'
    | 'setHydratedAccountId'
  >;
  numbers: Pick<NumberState, 'local' | 'purchases' | 'setPendingSync'>;
  screening: Pick<ScreeningState, 'resetAccount' | 'clearSuperseded'>;
};
