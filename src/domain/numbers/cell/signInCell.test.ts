/*
 * Checks that a cell is taken as proven only when its number is the one signed in with, and that
 * an id stays bound to its first proof.
 */
import type { VerifiedCellularDestination } from './cellularForwarding';
import { adoptSignInCell } from './signInCell';

const number = '+14155550123';

test('takes the number signed in with, once for each request', async () => {
  const proofs = new Map<string, VerifiedCellularDestination>();
  let now = 5;
  const adopt = (requestId: string, signInNumber?: string, wanted = number) =>
    adoptSignInCell({ requestId, number: wanted }, signInNumber, {
      proof: async (id) => proofs.get(id),
      saveProof: async (proof) => void proofs.set(proof.id, proof),
      // Moves on at each call, so a second proof would carry 6 instead of 5.
      now: () => now++,
    });

  const proof = await adopt('request-1', number);
  expect(proof).toEqual({ id: 'request-1', number, verifiedAt: 5 });
  expect(await adopt('request-1', number)).toBe(proof);

  const unverified = { reason: 'unverified', message: 'Verify this cell number with a code.' };
  await expect(adopt('request-2')).rejects.toMatchObject(unverified);
  await expect(adopt('request-2', '+14155550199')).rejects.toMatchObject(unverified);
  // The number matches the sign-in, so it is the id, already bound to another number, that is
  // refused.
  await expect(adopt('request-1', '+14155550199', '+14155550199')).rejects.toMatchObject({
    reason: 'conflict',
  });
  proofs.set(proof.id, { ...proof, revokedAt: 9 });
  await expect(adopt('request-1', number)).rejects.toMatchObject({ reason: 'conflict' });
});
