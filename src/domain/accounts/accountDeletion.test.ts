/*
 * Takes one deletion through four runs, each starting from the job that the one before it saved.
 */
import { type AccountDeletionJob, continueAccountDeletion } from './accountDeletion';

test('a deletion resumes at the stage that failed, waits for recordings, and then stays complete', async () => {
  let job: AccountDeletionJob = {
    requestId: 'request',
    requestedAt: 0,
    nextAttemptAt: 0,
    attempts: 0,
    lines: ['line'],
  };
  // Gives the names of the steps that ran, followed by the status if the run failed.
  const run = async (failing?: string, recordingsGone = true) => {
    const ran: string[] = [];
    const step = (name: string) => async () => {
      ran.push(name);
      if (name === failing) throw new Error('Down');
      return recordingsGone;
    };
    const steps = {
      save: (saved: AccountDeletionJob) => (job = saved),
      deleteIdentity: step('identity'),
      revokeCredentials: step('credentials'),
      releaseNumbers: step('numbers'),
      deleteDatabase: step('database'),
      deleteRecordings: step('recordings'),
      purge: step('purge'),
    };
    await continueAccountDeletion(job, steps, 7).catch(({ status }) => ran.push(`${status}`));
    return ran.join(' ');
  };
  expect(await run('database')).toBe('identity credentials numbers database 503');
  // The three stages saved earlier are skipped. Recordings that remain end the run without an
  // error, and before the purge.
  expect(await run(undefined, false)).toBe('database recordings');
  expect(await run()).toBe('recordings purge');
  // The finished job has lost its lines and stage marks; 7 is the time passed to the run.
  expect(job).toEqual({
    requestId: 'request',
    requestedAt: 0,
    nextAttemptAt: 7,
    attempts: 0,
    lines: [],
    completedAt: 7,
  });
  expect(await run()).toBe('');
});
