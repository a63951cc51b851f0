/*
 * Decides whether an account may be deleted, and carries the deletion out in stages that survive
 * failure. The authorization only throws or returns; it starts nothing. The job is a plain record
 * that is replaced after each finished stage and handed to `save`, and the next run is given that
 * record to go on from. Refusals and failed steps both surface as errors with a status and a
 * sentence for the owner.
 */
import { isPlainObject } from '../base/plainObject';
import { refused } from '../calls/liveError';

const callsGoOn = 'End all calls and cancel pending assistant calls before deleting your account.';

/** What a deletion would break, in the order in which the owner is told. */
const obstacles = {
  activeCalls: callsGoOn,
  activeTasks: callsGoOn,
  unresolvedNumbers:
    'A number order is still unconfirmed. Resolve it before deleting your account.',
  numberInventoryChanged:
    'Your number setup changed. Review your numbers, then try deleting your account again.',
  unresolvedCredentials:
    'Calling setup is still unconfirmed. Resolve it before deleting your account.',
  sharedAccounts:
    'Leave your shared accounts before deleting your personal account. Transfer ownership first if you are the last owner.',
};

/**
 * True means that the obstacle stands in the way.
 */
export type AccountDeletionChecks = Record<keyof typeof obstacles, boolean>;

export function authorizeAccountDeletion(body: unknown, checks: AccountDeletionChecks): void {
  if (!isPlainObject(body) || body.confirmation !== 'DELETE')
    throw refused(400, 'Type DELETE to confirm account deletion.');
  // Only the first obstacle is told. With both active calls and shared accounts, the owner hears
  // of the calls, which are listed first.
  for (const [name, sentence] of Object.entries(obstacles)) {
    if (checks[name as keyof AccountDeletionChecks]) throw refused(409, sentence);
  }
}

/**
 * A missing stage mark means still to do; `completedAt` ends the job for good.
 */
export type AccountDeletionJob<Line = unknown> = {
  requestId: string;
  requestedAt: number;
  nextAttemptAt: number;
  attempts: number;
  lines: readonly Line[];
  identityDeleted?: boolean;
  credentialsRevoked?: boolean;
  numbersReleased?: boolean;
  databaseDeleted?: boolean;
  completedAt?: number;
};

export type AccountDeletionSteps<Line = unknown> = {
  /**
   * Isn't awaited, so the job has to be taken over before this returns.
   */
  save(job: AccountDeletionJob<Line>): void;
  deleteIdentity(): Promise<unknown>;
  revokeCredentials(): Promise<unknown>;
  releaseNumbers(lines: readonly Line[]): Promise<unknown>;
  deleteDatabase(): Promise<unknown>;
  /** False while some are left for a later run. */
  deleteRecordings(): Promise<boolean>;
  purge(): Promise<unknown>;
};

/** Runs what remains of a deletion. Each stage is remembered, so a failed run resumes where it stopped. */
export async function continueAccountDeletion<Line>(
  stored: AccountDeletionJob<Line>,
  steps: AccountDeletionSteps<Line>,
  at: number,
): Promise<void> {
  // A completed job runs no step, so a repeated run does no harm.
  if (stored.completedAt !== undefined) return;
  let job = stored;
  const stages = [
    ['identityDeleted', () => steps.deleteIdentity()],
    ['credentialsRevoked', () => steps.revokeCredentials()],
    ['numbersReleased', () => steps.releaseNumbers(job.lines)],
    ['databaseDeleted', () => steps.deleteDatabase()],
  ] as const;
  for (const [done, stage] of stages) {
    if (job[done]) continue;
    await orQueued(stage, 'Account deletion is queued. Cleanup will retry automatically.');
    job = { ...job, [done]: true };
    // Saved after the stage, not before. If a run dies between the two, the stage runs again, so
    // every step must bear repetition.
    steps.save(job);
  }
  // Neither the recordings nor the purge have a mark: until the job is complete, each run that
  // gets this far asks for the recordings again.
  if (!(await orQueued(() => steps.deleteRecordings(), 'Recording deletion is queued.'))) return;
  await orQueued(() => steps.purge(), 'Account cleanup is queued.');
  const { requestId, requestedAt, attempts } = job;
  // Built afresh rather than spread, which leaves out the stage marks and the lines.
  steps.save({ requestId, requestedAt, attempts, nextAttemptAt: at, lines: [], completedAt: at });
}

/**
 * Whatever the step failed with, the caller gets a 503 with the given sentence.
 */
async function orQueued<Value>(step: () => Promise<Value>, sentence: string): Promise<Value> {
  try {
    return await step();
  } catch {
    throw refused(503, sentence);
  }
}
