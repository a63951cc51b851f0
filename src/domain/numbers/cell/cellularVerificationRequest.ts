import { presentFields } from '../../base/presentFields';
import { vizezAuthenticationContract } from './authenticationContract';
import type { CellularVerificationStatus } from './cellularForwarding';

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
