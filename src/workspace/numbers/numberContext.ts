import type { AccountCommands } from '../phone/accountCommands';
import type { PersonalSource } from '../session/usePersonalSource';
import type { VizezSession } from '../session/useVizezSession';
import type { WorkspaceSyncState } from '../sync/workspaceSyncState';
import type { NumberState } from './useNumberState';

/** The parts of the personal phone that number actions work on, as they were when it was drawn. */
export type NumberContext = {
  session: Pick<
    VizezSession,
    'account' | 'currentAccountId' | 'accountHydrated' | 'serverAuthorized'
  >;
  source: Pick<PersonalSource, 'committed' | 'isCurrent' | 'activation' | 'feed'>;
  workspace: Pick<
    WorkspaceSyncState,
    | 'visibleData'
    | 'workspaceIdentity'
    | 'reachable'
    | 'dataProvenance'
    | 'setters'
    | 'requireConnection'
  >;
  numbers: NumberState;
  carryOut: AccountCommands['carryOut'];
};

/** A caller's test that it still wants what it asked for. */
export type StillCurrent = () => boolean;

/** Whether the phone is still the one that was drawn, and the caller still wants the result. */
export function isStillWanted({ source }: NumberContext, stillCurrent?: StillCurrent): boolean {
  return source.isCurrent(source.committed) && (stillCurrent?.() ?? true);
}

/** Has the workspace read again in the background, unless the phone has moved on. */
export function readAfterCommand({ source }: NumberContext): void {
  if (source.isCurrent(source.committed)) source.committed?.getPublisher()?.readAfterCommand();
}
