import type { WorkspaceReadOutcome, WorkspaceReadTask } from '@/data';
import { failureMessage } from '@/domain';
import type { SourcePhase } from '../../session/personalWorkspaceSource';
import type { ScreeningIntent } from './screeningSession';

export type FailedRead = Extract<WorkspaceReadOutcome, { _tag: 'Failed' }>;

/** The list was saved, but the workspace could not be read afterwards. */
export type ScreeningFailure = {
  phase: SourcePhase;
  intent: ScreeningIntent | null;
  task?: WorkspaceReadTask;
  failure: FailedRead;
  message: string;
};

export function screeningFailure(
  phase: SourcePhase,
  intent: ScreeningIntent | null,
  failure: FailedRead,
  task?: WorkspaceReadTask,
): ScreeningFailure {
  const fallback = 'Saved caller screening; display refresh is unavailable.';
  return { phase, intent, task, failure, message: failureMessage(failure.cause, fallback) };
}

/** A later read has brought the workspace, so the failure no longer matters. */
export function supersededFailure(shown: ScreeningFailure, phase: SourcePhase): boolean {
  return shown.phase === phase && shown.task?.requalify(shown.failure)._tag === 'Superseded';
}

/** The failure of an older read never replaces that of a newer one. */
export function newerFailureShown(
  shown: ScreeningFailure | null,
  phase: SourcePhase,
  intent: ScreeningIntent | null,
  task?: WorkspaceReadTask,
): boolean {
  if (!shown?.task || !task || shown.phase !== phase || shown.intent !== intent) return false;
  return task.order < shown.task.order && shown.task.requalify(shown.failure)._tag === 'Failed';
}
