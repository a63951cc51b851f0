import { failureStatus } from '@/api';

export const ACCOUNT_STILL_LOADING =
  'Your account is still loading. Open this transfer again in a moment.';

/** Whether the carrier may have taken the command although it failed. */
export function isUncertainFailure(failure: unknown): boolean {
  const status = failureStatus(failure);
  return status === undefined || status === 408 || status === 429 || status >= 500;
}
