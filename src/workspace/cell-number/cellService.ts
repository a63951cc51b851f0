import { requestSchema } from '@/api';
import {
  CellularForwardingStatus,
  CellularVerificationStatus,
  VerifiedCellularDestination,
} from '@/domain';
import { onPhoneClock } from '@/platform/serviceClock';

const cellBase = '/v1/cellular-forwarding';

type NumberRequest = { requestId: string; number: string };

/** A code runs out within minutes: by a wrong clock it could seem to have done so already. */
const Verification = CellularVerificationStatus.transform((verification) => ({
  ...verification,
  expiresAt: onPhoneClock(verification.expiresAt),
  retryAt: onPhoneClock(verification.retryAt),
}));
const Status = CellularForwardingStatus.extend({ verification: Verification.nullable() });

/** The service's side of the owner's cell: proving it, and choosing the lines that may ring it. */
export const cellService = {
  status: () => requestSchema(`${cellBase}/status`, Status, {}),
  /** A repeated request id is answered as before, and no second code is sent. */
  requestCode: (body: NumberRequest) =>
    requestSchema(`${cellBase}/request-code`, Verification, body),
  verifyCode: (body: { verificationId: string; code: string }) =>
    requestSchema(`${cellBase}/verify-code`, VerifiedCellularDestination, body),
  /** Proves the number that the owner signed in with, without a code. */
  adoptSignInNumber: (body: NumberRequest) =>
    requestSchema(`${cellBase}/use-sign-in-number`, VerifiedCellularDestination, body),
  save: (body: { verificationId: string; lineIds: readonly string[]; expectedRevision: number }) =>
    requestSchema(`${cellBase}/save`, Status, body),
  remove: (body: { expectedRevision: number }) => requestSchema(`${cellBase}/remove`, Status, body),
};
