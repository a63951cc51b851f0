/*
 * Starts the workspace read that follows an upload, judges its outcome, and lets a failed read be
 * tried again. Both the first read and a retry end in `onReadOutcome`, which shows a failure or
 * clears one through the screening store. A retry belongs to the failure object it was started
 * for, so object identity decides whether its outcome is still shown.
 */
import type { WorkspaceReadOutcome, WorkspaceReadTask } from '@/data';
import type { SourcePhase } from '../../session/personalWorkspaceSource';
import { intentCurrent, skippedScreening, type ScreeningContext } from './screeningContext';
import { newerFailureShown, screeningFailure, supersededFailure } from './screeningFailure';
import type { ScreeningIntent } from './screeningSession';

/** The read of the workspace that follows an upload, and what is shown of its outcome. */
export function screeningReads(
  context: ScreeningContext,
  phase: SourcePhase,
  intent: ScreeningIntent | null,
) {
  const { screening } = context;
  return {
    readAfterAcknowledgement(): WorkspaceReadTask {
      const publisher = context.isCurrent(phase) && phase.getPublisher();
      if (!publisher) throw new Error('Personal workspace source changed.');
      return publisher.readAfterCommand();
    },

    onReadOutcome(read: WorkspaceReadOutcome, task?: WorkspaceReadTask): void {
      // `Superseded` matches neither branch below, so an outcome that a later read has overtaken
      // changes nothing on screen.
      const outcome = task?.requalify(read) ?? read;
      if (!intentCurrent(context, phase, intent)) return;
      if (outcome._tag === 'Accepted') screening.clearSuperseded(phase);
      if (outcome._tag !== 'Failed') return;
      if (newerFailureShown(screening.session.failure, phase, intent, task)) return;
      screening.showFailure(screeningFailure(phase, intent, outcome, task));
    },
  };
}

/** Reads the workspace again after such a read has failed. Nothing is uploaded a second time. */
export async function recoverScreeningSnapshot(
  context: ScreeningContext,
): Promise<WorkspaceReadOutcome | typeof skippedScreening> {
  const { committed: phase, screening } = context;
  const { session } = screening;
  const target = session.failure;
  const publisher = phase?.getPublisher();
  if (!phase || !publisher || target?.phase !== phase) return skippedScreening;
  const { intent } = target;
  if (!intentCurrent(context, phase, intent) || supersededFailure(target, phase)) {
    return skippedScreening;
  }
  // Callers share one read per failure. A different failure is a different target and gets its own
  // read.
  if (session.recovery?.target === target) return session.recovery.promise;

  const task = publisher.readAfterCommand();
  const promise = task.result
    .then((read) => {
      // The failure may have been cleared or replaced during the read; the caller still gets the
      // outcome, but it isn't shown.
      if (session.failure === target) {
        screeningReads(context, phase, intent).onReadOutcome(read, task);
      }
      return task.requalify(read);
    })
    .finally(() => {
      // A newer recovery may hold the slot by now, and it has to stay there.
      if (session.recovery?.task !== task) return;
      session.recovery = null;
      screening.show({ recovery: null });
    });
  session.recovery = { phase, intent, target, task, promise };
  screening.show({ recovery: session.recovery });
  return promise;
}
