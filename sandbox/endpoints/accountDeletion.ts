/*
 * Checks whether the signed-in person may delete their account, then runs the deletion as a job
 * whose steps act on the sandbox's own maps and streams. The domain code decides how the steps
 * run; this code supplies them and keeps the job's latest saved state in memory. An attempt that
 * fails is taken up again from that state by an alarm.
 */
import { randomUUID } from 'node:crypto';
import {
  type AccountDeletionJob,
  type AccountDeletionSteps,
  authorizeAccountDeletion,
  continueAccountDeletion,
} from '@/domain/accounts/accountDeletion';
import { activeMembershipOf } from '@/domain/accounts/workspaces/activeParts';
import { isTerminalCallStatus } from '@/domain/calls/callStatuses';
import { isUnconfirmedNumberOrder } from '@/domain/numbers/acquisition/numberOrder';
import type { Account } from '../account';
import { setAlarm } from '../clock';
import { post, type Service } from '../endpoint';
import { phoneOf } from '../phone';
import { numberOrdersOf } from './numbers/numberOrders';
import { sharedStateOf } from './workspaces/document';

const retryMs = 60_000;

export const accountDeletionEndpoint = post(
  '/v1/account/delete',
  async ({ actor, body, sandbox }) => {
    const { calls, lines } = phoneOf(actor);
    // Accounts without shared state add nothing to the list, so the check below sees shared ones
    // only.
    const shared = [...sandbox.accounts.values()].flatMap((other) => sharedStateOf(other) ?? []);
    // Three of the conditions are fixed to false, so here only the confirmation, calls,
    // unconfirmed number orders and shared memberships can matter.
    authorizeAccountDeletion(body, {
      activeCalls: [...calls.values()].some(({ status }) => !isTerminalCallStatus(status)),
      activeTasks: false,
      unresolvedNumbers: numberOrdersOf(actor).some(isUnconfirmedNumberOrder),
      numberInventoryChanged: false,
      unresolvedCredentials: false,
      sharedAccounts: shared.some((state) => activeMembershipOf(state, actor.id)),
    });
    const now = Date.now();
    await run(sandbox, actor, {
      requestId: randomUUID(),
      requestedAt: now,
      nextAttemptAt: now,
      attempts: 0,
      lines: [...lines.keys()],
    });
  },
);

/** Never fails: the deletion has begun, and the app would take a failure for "nothing happened". */
async function run(sandbox: Service, account: Account, begun: AccountDeletionJob<string>) {
  let job = { ...begun, attempts: begun.attempts + 1 };
  const phone = phoneOf(account);
  const steps: AccountDeletionSteps<string> = {
    // Each save replaces the local job, which is what a later attempt starts from.
    save: (saved) => (job = saved),
    deleteIdentity: () => sandbox.removeSignIn(account),
    revokeCredentials: async () => sandbox.streams.cut(account.id),
    releaseNumbers: async (lines) => lines.forEach((id) => phone.lines.delete(id)),
    deleteDatabase: async () =>
      [phone.calls, phone.messages, phone.contacts].forEach((all) => all.clear()),
    // Their sound is made from the calls when it is asked for.
    deleteRecordings: async () => true,
    purge: async () => sandbox.accounts.delete(account.id),
  };
  // The job is read when the alarm fires, so the retry gets the last saved state and counts one
  // attempt more.
  await continueAccountDeletion(job, steps, Date.now()).catch(() =>
    setAlarm(Date.now() + retryMs, () => void run(sandbox, account, job)),
  );
}
