import { AccountLimitError } from './accountLimitError';

/** The narrow bounds of an account used for quality checks. An ordinary account has no policy. */
export type QaAccountPolicy = {
  /** The only numbers the account may call or text. */
  destinations: readonly string[];
  /** Per UTC day, as the next two. */
  callsPerDay: number;
  messagesPerDay: number;
  assistantMinutesPerDay?: number;
};

/** Lets a QA account use only what it pays for itself. */
export function authorizeQaResource(
  policy: QaAccountPolicy | undefined,
  accountId: string | undefined,
  payerId: string | undefined,
): void {
  if (policy && (!accountId || accountId !== payerId)) {
    throw new AccountLimitError({
      status: 403,
      code: 'QA_ACCOUNT_SCOPE',
      message: 'QA accounts can access only resources paid by their own account.',
      unsent: true,
    });
  }
}
