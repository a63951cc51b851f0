import type { OwnerContactReplica, WorkspaceSnapshot } from '@/domain';
import type { SourcePhase } from '../../session/personalWorkspaceSource';
import type { ScreeningIntent } from './screeningSession';
import type { Screening } from './useScreeningState';

/** The phone as screening needs it. */
export type ScreeningContext = {
  accountId: string;
  /** The phase under which the caller was drawn. */
  committed: SourcePhase | null;
  isCurrent(phase: SourcePhase | null): boolean;
  screening: Screening;
  /** Those in which saved numbers are read, as they are now. */
  countries(): readonly string[];
  /** As it is now: an upload may have waited long for its turn. */
  workspace(): {
    data: Pick<WorkspaceSnapshot, 'contacts' | 'screeningDevices'>;
    deviceContacts: readonly OwnerContactReplica[];
    requireConnection(): void;
  };
};

export const skippedScreening = { _tag: 'Skipped' } as const;

/** Ends whatever was begun for an earlier wish. Gives nothing in a phase that is over. */
export function beginIntent(
  { isCurrent, screening }: ScreeningContext,
  phase: SourcePhase | null,
  enabled: boolean,
): ScreeningIntent | null {
  if (!phase || !isCurrent(phase)) return null;
  screening.show({ snapshotError: null });
  return screening.session.begin(phase, enabled);
}

export function intentCurrent(
  { accountId, isCurrent, screening }: ScreeningContext,
  phase: SourcePhase | null,
  intent: ScreeningIntent | null,
): boolean {
  return (
    isCurrent(phase) && phase?.accountId === accountId && screening.session.holds(phase, intent)
  );
}
