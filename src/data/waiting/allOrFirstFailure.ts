/** Lets every part end, and then fails with the first in the list that failed. */
export async function allOrFirstFailure(parts: readonly Promise<unknown>[]): Promise<void> {
  const failed = (await Promise.allSettled(parts)).find((part) => part.status === 'rejected');
  if (failed) throw failed.reason;
}
