/*
 * Turns what a person types at sign-in, and the error when it fails, into a usable value or one
 * sentence to show. Only the number check throws its sentence; the others return theirs.
 */
import { numberText } from '@/domain';

/** The typed number in international form. The error's message is meant for the person who typed. */
export function normalizeLoginVizezNumber(typed: string): string {
  // Separators go before the checks: "+49 (151) 234-56.78" becomes "+491512345678". Letters stay
  // and fail the pattern below.
  const number = numberText(typed).replace(/[\s().-]/g, '');
  if (!number.startsWith('+')) {
    throw new Error('Enter your phone number with a + country code.');
  }
  // One digit from 1 to 9 and 7 to 14 more make 8 to 15 in all.
  if (!/^\+[1-9]\d{7,14}$/.test(number)) {
    throw new Error('Enter a valid international phone number.');
  }
  return number;
}

export function authenticationError(error: unknown, fallback: string): string {
  // Null becomes an empty object and a plain string has neither field, so both end at the
  // fallback.
  const { message, statusText } = (error ?? {}) as Record<string, unknown>;
  const told = [message, statusText].find(
    (text): text is string => typeof text === 'string' && text.trim() !== '',
  );
  return told ?? fallback;
}

/** What is missing before e-mail and password can be sent. */
export function passwordSignInProblem(email: string, password: string): string | null {
  // Trimmed for this test only; the caller's text keeps its spaces.
  if (!/^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(email.trim())) {
    return 'Enter the email address for your account.';
  }
  return password ? null : 'Enter your password.';
}

export function passwordSignInError(error: unknown): string {
  const { status } = (error ?? {}) as { status?: unknown };
  if (status === 429) return 'Too many attempts. Wait a minute, then try again.';
  if (status === 400 || status === 401) return 'Email or password is incorrect.';
  return "We couldn't sign you in. Check your connection and try again.";
}
