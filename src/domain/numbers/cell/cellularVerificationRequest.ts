import { z } from 'zod';
import { E164Number } from '../../base/e164';
import { presentFields } from '../../base/presentFields';
import { decode } from '../../base/record';
import { RequestId } from '../../base/requestId';
import { vizezAuthenticationContract } from './authenticationContract';
import type { CellularVerificationStatus } from './cellularForwarding';
import { type CellularForwardingRejected, cellularRefusal } from './cellularForwardingRejected';

/** One request to prove a cell, as the service keeps it. The code itself is never kept. */
export type CellularVerificationRequest = {
  readonly id: string;
  readonly number: string;
  readonly createdAt: number;
  readonly expiresAt: number;
  readonly digest: string;
  readonly failedAttempts: number;
  readonly delivery: CellularVerificationStatus['delivery'];
  readonly providerReceiptId?: string;
  readonly verifiedAt?: number;
};

const resendWaitMs = vizezAuthenticationContract.otpResendCooldownSeconds * 1000;

export function cellularVerificationView(
  request: CellularVerificationRequest,
): CellularVerificationStatus {
  const { createdAt, expiresAt } = request;
  return {
    ...presentFields(request, ['id', 'number', 'expiresAt', 'delivery', 'verifiedAt']),
    retryAt: mayStillArrive(request) ? expiresAt : createdAt + resendWaitMs,
  };
}

/** Whether a code sent earlier may yet come, so that a second one would only confuse. */
function mayStillArrive({ delivery, verifiedAt }: CellularVerificationRequest): boolean {
  return verifiedAt === undefined && (delivery === 'pending' || delivery === 'uncertain');
}

const CellularNumberInput = z.object({ requestId: RequestId, number: E164Number });

export function cellularNumberInput(input: unknown): z.infer<typeof CellularNumberInput> {
  const given = decode(CellularNumberInput, input);
  if (!given) throw cellularRefusal('invalid', 'Enter your cell number with its country code.');
  return given;
}

/** A request id stands for one number for good. */
export function otherNumber(): CellularForwardingRejected {
  return cellularRefusal('conflict', 'That verification request belongs to another number.');
}
