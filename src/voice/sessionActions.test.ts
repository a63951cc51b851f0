/*
 * Runs the sign-out sequence with its steps replaced by recorders, then compares the names in the
 * order they ran. A row swaps in a step that fails or hangs, or a shorter deadline, and says how
 * far the fake clock must move before the sequence can end.
 */
import { signOutAfterBestEffortCleanup, type SignOutSteps } from './sessionActions';
import { held, pass, watch } from './steps.fixture';

jest.useFakeTimers();

const hangs = () => held<never>().promise;
const fails = () => Promise.reject(new Error('broken'));

test.each<[string, Partial<SignOutSteps>, number, string]>([
  ['all goes well', {}, 0, 'dispose presence screening confirm revoke'],
  ['the service fails', { markUnavailable: fails }, 0, 'dispose screening confirm revoke'],
  ['the device has no id', { getDeviceId: fails }, 0, 'dispose confirm revoke'],
  ['the phone hangs', { disposeVoice: hangs }, 10_000, 'presence screening confirm revoke'],
  [
    'time is short',
    { disposeVoice: hangs, cleanupDeadlineMs: 5 },
    5,
    'presence screening confirm revoke',
  ],
  ['a call has come in', { confirmCanRevoke: fails }, 0, 'dispose presence screening'],
])('signing out when %s', async (_, faults, ms, steps) => {
  const done: string[] = [];
  const step = (name: string) => async () => void done.push(name);
  const outcome = watch(
    signOutAfterBestEffortCleanup({
      getDeviceId: async () => 'pixel',
      markUnavailable: step('presence'),
      forgetScreening: step('screening'),
      disposeVoice: step('dispose'),
      confirmCanRevoke: step('confirm'),
      revokeSession: step('revoke'),
      ...faults,
    }),
  );
  await pass(ms);
  // Zero timers left shows that the deadline is cleared also when the clean-up finishes before it.
  expect([done.join(' '), jest.getTimerCount()]).toEqual([steps, 0]);
  // Without a failing confirmation both sides are undefined; a sign-out still under way would read
  // "pending".
  expect(outcome.now).toBe(faults.confirmCanRevoke && '!broken');
});
