import type { WorkspaceReadOutcome, WorkspaceReadTask } from '@/data';
import { createTurns } from '@/domain';
import { createClientPublication } from '@/state';
import { newId } from '../../session/newId';
import type { SourcePhase } from '../../session/personalWorkspaceSource';
import { supersededFailure, type ScreeningFailure } from './screeningFailure';

/** What was last asked for. Work begun for one intent ends when another takes its place. */
export type ScreeningIntent = Readonly<{ id: string; phase: SourcePhase; enabled: boolean }>;

/** The read that is to repair a failure. */
export type ScreeningRecovery = {
  phase: SourcePhase;
  intent: ScreeningIntent | null;
  target: ScreeningFailure;
  task: WorkspaceReadTask;
  promise: Promise<WorkspaceReadOutcome>;
};

/** The service has to see the lists in the order in which they were asked for. */
export const createScreeningMutationQueue = createTurns;

export function uploadKey(accountId: string, deviceId: string, numbers: readonly string[]): string {
  return JSON.stringify([accountId, deviceId, numbers]);
}

/** What one phone remembers of sharing its contacts' numbers. */
export class ScreeningSession {
  readonly intents = createClientPublication<ScreeningIntent | null>(null);
  readonly enqueue = createScreeningMutationQueue();
  /** Null until anything was asked for. While it is false, no number may leave the device. */
  desired: boolean | null = null;
  intent: ScreeningIntent | null = null;
  /** The intent under which the list is being, or was, withdrawn for lack of access. */
  withdrawal: ScreeningIntent | null = null;
  failure: ScreeningFailure | null = null;
  recovery: ScreeningRecovery | null = null;
  /** The key of the list that the service is known to hold. */
  lastUpload: string | null = null;
  uploadInFlight: string | null = null;

  begin(phase: SourcePhase, enabled: boolean): ScreeningIntent {
    const intent = { id: newId(), phase, enabled };
    this.desired = enabled;
    this.failure = null;
    this.hold(intent);
    return intent;
  }

  /** The choice outlives the phase that it was made in; work begun in that phase doesn't. */
  adopt(phase: SourcePhase): void {
    this.hold(this.desired === null ? null : { id: newId(), phase, enabled: this.desired });
  }

  holds(phase: SourcePhase | null, intent: ScreeningIntent | null): boolean {
    return this.intent === intent && (intent === null || intent.phase === phase);
  }

  uploaded(key: string): boolean {
    return key === this.lastUpload || key === this.uploadInFlight;
  }

  /** From here on the service may hold this list instead of the last, whatever it answers. */
  startUpload(key: string): void {
    this.uploadInFlight = key;
    this.lastUpload = null;
  }

  finishUpload(key: string): void {
    if (this.uploadInFlight === key) this.uploadInFlight = null;
  }

  recordFailure(failure: ScreeningFailure): void {
    this.failure = failure;
  }

  clearSupersededFailure(phase: SourcePhase): ScreeningFailure | null {
    const { failure } = this;
    if (!failure || !supersededFailure(failure, phase)) return null;
    this.failure = null;
    return failure;
  }

  resetAccount(): void {
    this.lastUpload = null;
    this.uploadInFlight = null;
    this.desired = null;
    this.intent = null;
  }

  private hold(intent: ScreeningIntent | null): void {
    this.intent = intent;
    this.intents.publish(intent);
  }
}
