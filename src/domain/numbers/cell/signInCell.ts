/*
 * Accepts a cell without a code when it is the number the account signed in with. The proof is
 * stored under the request id, so asking again returns the first one with its original time.
 */
import type { VerifiedCellularDestination } from './cellularForwarding';
import { cellularRefusal } from './cellularForwardingRejected';
import { cellularNumberInput, otherNumber } from './cellularNumberInput';

export type CellularProofStore = {
  readonly proof: (requestId: string) => Promise<VerifiedCellularDestination | undefined>;
  readonly saveProof: (proof: VerifiedCellularDestination) => Promise<void>;
  readonly now: () => number;
};

/** Takes the number that the account signed in with as proven, without another code. */
export async function adoptSignInCell(
  input: unknown,
  signInNumber: string | undefined,
  store: CellularProofStore,
): Promise<VerifiedCellularDestination> {
  const { requestId, number } = cellularNumberInput(input);
  if (number !== signInNumber) {
    throw cellularRefusal('unverified', 'Verify this cell number with a code.');
  }
  const known = await store.proof(requestId);
  if (known) {
    // A revoked proof also blocks its id: taking the number again needs a new request id.
    if (known.number !== number || known.revokedAt !== undefined) throw otherNumber();
    return known;
  }
  const proof = { id: requestId, number, verifiedAt: store.now() };
  await store.saveProof(proof);
  return proof;
}
