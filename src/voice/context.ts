import type { PendingCommands } from '@/data';
import type { SyncedCall, WorkspaceSnapshot } from '@/domain';
import type { ActiveCall } from '@/native';
import type { Update } from '@/state';
import type { VoiceCallState } from './tracking/useVoiceCall';
import type { SetError, VoiceCallTracker } from './tracking/voiceCallTracker';

/** Shows what the service has answered about a call, until the next read. */
export type ShowCall = (callId: string, answer: Partial<SyncedCall>) => void;

/** What the call actions need of the personal phone, as it was last drawn. */
export type CallActionContext = Pick<VoiceCallState, 'activeCall' | 'speaker' | 'setSpeaker'> & {
  accountId: string;
  /** Whose calls the phone carries now. After a wait it may be another's, but also another view. */
  currentAccountId: { readonly current: string };
  /** Throws unless the service is in reach and what is shown came from it. */
  requireConnection(): void;
  pending: Pick<PendingCommands, 'begin' | 'find' | 'carryOut'>;
  notices: { callEndUnconfirmed(callId: string): void; callEndConfirmed(callId: string): void };
  setError: SetError;
  data: Pick<WorkspaceSnapshot, 'lines' | 'calls'>;
  selectedLineId: string;
  tracker: VoiceCallTracker;
  setActiveCall(update: Update<ActiveCall | null>): void;
  /** The active call, once the account is hydrated. */
  visibleActiveCall: ActiveCall | null;
  /** The workspace as a read that begins now has it; fails while the service can't be read. */
  readWorkspace(): Promise<Pick<WorkspaceSnapshot, 'calls'>>;
  /** Reads the workspace again. A command is over with its own answer, and never waits for this. */
  refresh(): Promise<void>;
  showCall: ShowCall;
};

type ShownAccount = Pick<CallActionContext, 'accountId' | 'currentAccountId'>;

export function isCurrentAccount({ accountId, currentAccountId }: ShownAccount): boolean {
  return currentAccountId.current === accountId;
}

/** A guard that throws the sentence once another account is shown. */
export function accountGuard(context: ShownAccount, sentence = 'Your account changed.') {
  return (): void => {
    if (!isCurrentAccount(context)) throw new Error(sentence);
  };
}
