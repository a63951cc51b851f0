// Only a service runs this, never the app.

import { z } from 'zod';
import { decode } from '../../base/record';
import { taggedError } from '../../base/taggedError';
import { QaLeasePair } from '../qa/qaLease';

/**
 * Both ends are allowed. The sentences below take their numbers from here, so they follow a
 * change.
 */
export const passwordAccountPolicy = { minPasswordLength: 12, maxPasswordLength: 128 } as const;
export const passwordAccountActions = ['create', 'set-password', 'adopt-phone-account'] as const;

/**
 * Any strings pass at this stage. Their content is checked afterwards, so that each fault can have
 * its own reason instead of malformed-request.
 */
const credentials = { email: z.string(), password: z.string() };

/** How the service's administrators set up the few accounts that have a password. */
export const PasswordAccountRequest = z.discriminatedUnion('action', [
  z.object({ action: z.enum(['create', 'set-password']), ...credentials }),
  z.object({ action: z.literal('adopt-phone-account'), userId: z.string(), ...credentials }),
  z.object({
    action: z.literal('qa-pair-phone'),
    pairId: QaLeasePair,
    operation: z.enum(['inspect', 'convert']),
  }),
]);
export type PasswordAccountRequest = z.infer<typeof PasswordAccountRequest>;

export const passwordAccountRequestProblems = {
  'malformed-request':
    "Send create, set-password or adopt-phone-account, an email address and a password, and for adopt-phone-account the account's user ID.",
  'malformed-user-id':
    "Enter the phone account's user ID: 16 to 64 letters, digits, hyphens or underscores.",
  'malformed-email': "Enter the account's email address in lower case, such as name@example.com.",
  'reserved-email':
    'Addresses ending in .invalid stand for phone and Apple sign-ins. Use a real email address.',
  'password-too-short': `Use a password of at least ${passwordAccountPolicy.minPasswordLength} characters.`,
  'password-too-long': `Use a password of at most ${passwordAccountPolicy.maxPasswordLength} characters.`,
};

type Problem = keyof typeof passwordAccountRequestProblems;

export class PasswordAccountRequestInvalid extends taggedError('PasswordAccountRequestInvalid')<{
  reason: Problem;
}> {}

/**
 * Works in two steps: the schema settles the shape, then credentialRequestProblem settles the
 * content. Either failure throws, so a returned request has passed both.
 */
export function decodePasswordAccountRequest(value: unknown): PasswordAccountRequest {
  const request = decode(PasswordAccountRequest, value);
  if (!request) throw new PasswordAccountRequestInvalid({ reason: 'malformed-request' });
  const reason = credentialRequestProblem(request);
  if (reason) throw new PasswordAccountRequestInvalid({ reason });
  return request;
}

export function credentialRequestProblem(request: PasswordAccountRequest): Problem | undefined {
  // This action carries no credentials to check.
  if (request.action === 'qa-pair-phone') return undefined;
  return (
    ('userId' in request ? vizezAccountUserIdProblem(request.userId) : undefined) ??
    passwordAccountEmailProblem(request.email) ??
    passwordRuleProblem(request.password)
  );
}

export const normalizePasswordAccountEmail = (text: string): string => text.trim().toLowerCase();

const address = /^(?:[a-z\d_'+-]+\.)*[a-z\d_'+-]*[a-z\d_+-]@(?:[a-z\d][a-z\d-]*\.)+[a-z]{2,}$/;

export function passwordAccountEmailProblem(email: string): Problem | undefined {
  if (email.length > 254 || !address.test(email)) return 'malformed-email';
  // Placeholder addresses of phone accounts end this way too, so a request can't name one as its
  // new address.
  return email.endsWith('.invalid') ? 'reserved-email' : undefined;
}

/**
 * Counts UTF-16 units, as JavaScript strings do, so an emoji counts as two or more. Lengths 12 and
 * 128 pass, 11 and 129 don't.
 */
export function passwordRuleProblem({ length }: string): Problem | undefined {
  if (length < passwordAccountPolicy.minPasswordLength) return 'password-too-short';
  return length > passwordAccountPolicy.maxPasswordLength ? 'password-too-long' : undefined;
}

/**
 * Checks the form alone. Whether the account exists and may be adopted is settled in
 * vizezAccountAdoption.
 */
export function vizezAccountUserIdProblem(userId: string): Problem | undefined {
  return /^[\w-]{16,64}$/.test(userId) ? undefined : 'malformed-user-id';
}
