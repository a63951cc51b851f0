import type { PendingCommands, SharedWorkspaces } from '@/data';
import type { WorkspaceSnapshot } from '@/domain';
import type { NumberPurchaseChecks } from '../numbers';
import type { AccountCommands } from '../phone/accountCommands';
import type { PersonalVizez } from '../phone/vizezModel';
import type { SettingSaveScope } from '../settings/settingSaveScope';
import type { SharedCalls } from './calls/sharedCalls';
import type { SharedSource } from './source/useSharedWorkspaceSource';

/** What the shared phone's actions work on, as it was last drawn. */
export type SharedPhoneContext = {
  personal: PersonalVizez;
  groups: SharedWorkspaces;
  /** The selected shared account; none with Personal. */
  groupId: string | undefined;
  source: SharedSource;
  /** The workspace as it is shown: empty until an answer has been accepted. */
  data: WorkspaceSnapshot;
  pending: PendingCommands;
  carryOut: AccountCommands['carryOut'];
  purchases: NumberPurchaseChecks;
  calls: SharedCalls;
  saveScope: SettingSaveScope;
  /** Refuses once whoever is signed in has gone. Words already given go by this, not by what is shown. */
  assertSignedIn(): void;
};
