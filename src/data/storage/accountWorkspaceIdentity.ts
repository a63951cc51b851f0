/*
 * Derives the device's name for an account's workspace, the first 32 hex digits of a SHA-256
 * digest, and keeps it in memory so that later calls, synchronous ones too, find it.
 */
import { CryptoDigestAlgorithm, digestStringAsync } from 'expo-crypto';

const known = new Map<string, string>();

/**
 * Another text here would change all identities, and what is stored under the old ones would no
 * longer be found.
 */
export function accountWorkspaceIdentityInput({ accountId }: { accountId: string }): string {
  return `vizez-account:${accountId}`;
}

/** The name under which the device keeps everything of an account's own workspace. */
export async function accountWorkspaceIdentity({
  accountId,
}: {
  accountId: string;
}): Promise<string> {
  const found = known.get(accountId);
  if (found) return found;
  const digest = await digestStringAsync(
    CryptoDigestAlgorithm.SHA256,
    accountWorkspaceIdentityInput({ accountId }),
  );
  const identity = digest.slice(0, 32);
  known.set(accountId, identity);
  return identity;
}

export function knownAccountWorkspaceIdentity(accountId: string): string | undefined {
  return known.get(accountId);
}
