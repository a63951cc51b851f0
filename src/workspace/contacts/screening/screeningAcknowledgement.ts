import type { WorkspaceReadOutcome, WorkspaceReadTask } from '@/data';
import { skippedScreening } from './screeningContext';

type Steps<Receipt> = {
  isCurrent(): boolean;
  /** Sends the request. */
  update(): Promise<Receipt>;
  onAcknowledged(receipt: Receipt): void;
  readAfterAcknowledgement(): WorkspaceReadTask;
  onReadOutcome(outcome: WorkspaceReadOutcome, task?: WorkspaceReadTask): void;
};

/** A change that the service has accepted stays accepted, whatever becomes of the read after it. */
export async function applyScreeningAcknowledgement<Receipt>(steps: Steps<Receipt>) {
  if (!steps.isCurrent()) return skippedScreening;
  const receipt = await steps.update();
  readBack(steps, receipt)
    .catch((cause: unknown) => {
      if (steps.isCurrent()) steps.onReadOutcome({ _tag: 'Failed', cause });
    })
    .catch(() => {});
  return { _tag: 'Acknowledged', receipt } as const;
}

async function readBack<Receipt>(steps: Steps<Receipt>, receipt: Receipt): Promise<void> {
  if (!steps.isCurrent()) return;
  steps.onAcknowledged(receipt);
  if (!steps.isCurrent()) return;
  const task = steps.readAfterAcknowledgement();
  const outcome = task.requalify(await task.result);
  try {
    if (steps.isCurrent()) steps.onReadOutcome(outcome, task);
  } catch {
    // The listener's own fault is no failure of the read.
  }
}
