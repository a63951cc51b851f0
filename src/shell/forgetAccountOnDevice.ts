import { accountWorkspaceIdentity } from '@/data';

/** Deletes one kind of thing that the device keeps for an account. */
export type AccountEraser = (accountId: string, identity: string) => Promise<void>;

/** Every store that keeps something for an account has its eraser here. */
const accountErasers: readonly AccountEraser[] = [];

/**
 * Wipes everything the device keeps for an account. One part that fails doesn't keep the others
 * from ending; the first failure is then passed on, and the next wipe deletes what it left behind.
 */
export async function forgetAccountOnDevice(
  accountId: string,
  erasers = accountErasers,
): Promise<void> {
  const identity = await accountWorkspaceIdentity({ accountId });
  const parts = await Promise.allSettled(erasers.map(async (erase) => erase(accountId, identity)));
  const failed = parts.find((part) => part.status === 'rejected');
  if (failed) throw failed.reason;
}
