/*
 * Proves that an owner holds a cell by texting a code and checking it against a stored digest.
 * Beginning opens a request, sends the code and then records how the sending went; confirming
 * turns a matching code into a proof. Both go through the same queue of turns, so their reads and
 * writes don't interleave within one instance. Only the latest request can be confirmed.
 */
import { z } from 'zod';
import { decode } from '../../base/record';
import { RequestId } from '../../base/requestId';
import { createTurns } from '../../base/turns';
import { vizezAuthenticationContract } from './authenticationContract';
import {
  type CellularVerificationStatus,
  type VerifiedCellularDestination,
} from './cellularForwarding';
import { cellularRefusal } from './cellularForwardingRejected';
import { cellularNumberInput, otherNumber } from './cellularNumberInput';
import {
  type CellularVerificationRequest,
  cellularVerificationView,
} from './cellularVerificationRequest';
import type { CellularProofStore } from './signInCell';

const { otpLength, otpAllowedAttempts } = vizezAuthenticationContract;
const codeLifeMs = vizezAuthenticationContract.otpExpiresInSeconds * 1000;

/** The requests and proofs of one account, with the sender of its codes. */
export type CellularVerificationStore = CellularProofStore & {
  readonly read: (requestId: string) => Promise<CellularVerificationRequest | undefined>;
  readonly write: (request: CellularVerificationRequest) => Promise<void>;
  readonly latest: () => Promise<CellularVerificationRequest | undefined>;
  readonly setLatest: (requestId: string) => Promise<void>;
  readonly generateCode: () => string;
  /**
   * Gets the id and number as well as the code, so that a digest can be tied to one request.
   */
  readonly digest: (requestId: string, number: string, code: string) => string;
  readonly matches: (digest: string, requestId: string, number: string, code: string) => boolean;
  /** A failure may carry `definitelyRejected`; without it the code may still arrive. */
  readonly sendCode: (number: string, code: string) => Promise<{ readonly id: string }>;
  /** Its failure ends the request before a code is made. */
  readonly admit?: (number: string, requestId: string) => Promise<void>;
};

export type CellularVerification = {
  /** Texts a code, once for each request id. */
  readonly begin: (input: unknown) => Promise<CellularVerificationStatus>;
  readonly confirm: (input: unknown) => Promise<VerifiedCellularDestination>;
};

const CellularCodeInput = z.object({
  verificationId: RequestId,
  code: z.string().regex(new RegExp(`^[0-9]{${otpLength}}$`)),
});

/**
 * Proves the cells of one account. Keep one of these for each account: it lets one step at a time
 * read and write, or guesses made side by side would escape the limit of wrong codes.
 */
export function makeCellularVerification(store: CellularVerificationStore): CellularVerification {
  // One queue for each call of makeCellularVerification; two instances over one store wouldn't
  // wait for each other.
  const inTurn = createTurns();

  return {
    async begin(input) {
      const { requestId, number } = cellularNumberInput(input);
      const { request, code } = await inTurn(() => openRequest(store, requestId, number));
      // No code means the id was known, so nothing is texted again.
      if (code === undefined) return cellularVerificationView(request);
      // Sent outside the turn, so a slow sender doesn't hold up confirm.
      const outcome = await deliver(store, number, code);
      // Read again: the code may have been confirmed before its sender answered.
      return inTurn(async () => {
        const settled = { ...((await store.read(requestId)) ?? request), ...outcome };
        await store.write(settled);
        return cellularVerificationView(settled);
      });
    },

    async confirm(input) {
      const given = decode(CellularCodeInput, input);
      if (!given) throw cellularRefusal('code', 'Enter the six-digit code.');
      return inTurn(() => confirmCode(store, given.verificationId, given.code));
    },
  };
}

/** The request of this id, with a fresh code when this call made it. */
async function openRequest(
  store: CellularVerificationStore,
  requestId: string,
  number: string,
): Promise<{ request: CellularVerificationRequest; code?: string }> {
  // A known id is answered before the wait and admit are looked at, so a repeated call can't fail
  // on the cooldown that its own request started.
  const known = await store.read(requestId);
  if (known) {
    if (known.number !== number) throw otherNumber();
    return { request: known };
  }
  const now = store.now();
  const latest = await store.latest();
  // For a request made at 1,000,000 with a 30-second wait, a sent code frees the next at
  // 1,030,000; an unconfirmed one still pending or uncertain holds it back until it expires.
  if (latest && now < cellularVerificationView(latest).retryAt) {
    throw cellularRefusal(
      'cooldown',
      'Use the code already requested, or wait for that request to expire.',
    );
  }
  await store.admit?.(number, requestId);
  const code = store.generateCode();
  const request: CellularVerificationRequest = {
    id: requestId,
    number,
    createdAt: now,
    expiresAt: now + codeLifeMs,
    digest: store.digest(requestId, number, code),
    failedAttempts: 0,
    delivery: 'pending',
  };
  // Stored as pending before anything is sent, and before setLatest points to it, so a repeat
  // during sending finds the request and texts no second code.
  await store.write(request);
  await store.setLatest(requestId);
  return { request, code };
}

async function deliver(
  store: CellularVerificationStore,
  number: string,
  code: string,
): Promise<Pick<CellularVerificationRequest, 'delivery' | 'providerReceiptId'>> {
  try {
    const receipt = await store.sendCode(number, code);
    return { delivery: 'sent', providerReceiptId: receipt.id };
  } catch (error) {
    // Object() lets even a thrown null or string be destructured. Only an exact true counts as
    // rejected; anything else stays uncertain, since the text may have gone out.
    const { definitelyRejected } = Object(error) as { definitelyRejected?: unknown };
    return { delivery: definitelyRejected === true ? 'rejected' : 'uncertain' };
  }
}

async function confirmCode(
  store: CellularVerificationStore,
  requestId: string,
  code: string,
): Promise<VerifiedCellularDestination> {
  const request = await store.read(requestId);
  const latest = await store.latest();
  const now = store.now();
  // An unknown, replaced, expired or exhausted request gets one and the same refusal. A request is
  // expired from expiresAt itself on.
  if (
    !request ||
    latest?.id !== requestId ||
    request.expiresAt <= now ||
    request.failedAttempts >= otpAllowedAttempts
  ) {
    throw cellularRefusal('expired', 'That code is no longer available. Request another code.');
  }
  const { number } = request;
  // A repeat after success hands back the saved proof, unless that has been revoked or is missing.
  if (request.verifiedAt !== undefined) {
    const proof = await store.proof(requestId);
    if (proof && proof.revokedAt === undefined) return proof;
    throw cellularRefusal('unverified', 'That cell verification was removed. Request a new code.');
  }
  if (!store.matches(request.digest, requestId, number, code)) {
    await store.write({ ...request, failedAttempts: request.failedAttempts + 1 });
    throw cellularRefusal('code', 'Check the code.');
  }
  const proof = { id: requestId, number, verifiedAt: now };
  // The proof is saved first: if the second write fails, the code still matches and can be tried
  // again, whereas a request marked verified without a proof would be refused as unverified.
  await store.saveProof(proof);
  await store.write({ ...request, verifiedAt: now });
  return proof;
}
