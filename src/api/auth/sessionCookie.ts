import { vizezAuthenticationContract } from '@/domain';
import { parsedObject } from '../parsedObject';

/**
 * The session's cookie holds the session token, alone or followed by a dot and a signature. It is
 * called "the cookie token" here, since it is not always equal to the token the service names.
 */
const cookieName = `${vizezAuthenticationContract.cookiePrefix}.session_token`;
const cookieNames = [cookieName, `__Secure-${cookieName}`];

/** The cookie token of a Cookie header. */
export function nativeSessionToken(header: string): string | null {
  for (const part of header.split(';')) {
    const equals = part.indexOf('=');
    if (equals < 0 || !cookieNames.includes(part.slice(0, equals).trim())) continue;
    return part.slice(equals + 1).trim() || null;
  }
  return null;
}

/** The cookie token of the stored cookies, unless it has run out. */
export function nativeSessionTokenFromStorage(
  stored: string | null | undefined,
  now: number,
): string | null {
  const cookies = parsedObject(stored);
  if (!cookies) return null;
  for (const name of cookieNames) {
    const token = storedCookieToken(cookies[name], now);
    if (token) return token;
  }
  return null;
}

export function cookieBelongsToSession(
  cookieToken: string,
  sessionToken: string | null | undefined,
): boolean {
  if (!sessionToken) return false;
  return cookieToken === sessionToken || cookieToken.startsWith(`${sessionToken}.`);
}

/**
 * The stored cookies, with the session's own lasting at least as long as the session. The service may
 * have renewed it in an answer that was lost. It is never cut short: this device's clock may be wrong.
 */
export function withSessionEnd(
  stored: string | null,
  { token, expiresAt }: { token: string; expiresAt: string | Date },
): string | null {
  const cookies = parsedObject(stored);
  const name = cookieNames.find((known) => storedCookieToken(cookies?.[known], 0));
  if (!cookies || !name) return stored;
  const { value, expires } = cookies[name] as { value: string; expires?: string | null };
  const ends = new Date(expiresAt);
  const isLater = Boolean(expires) && ends.getTime() > Date.parse(expires!);
  if (!isLater || !cookieBelongsToSession(value, token)) return stored;
  return JSON.stringify({ ...cookies, [name]: { value, expires: ends.toISOString() } });
}

/** The value of one stored cookie, unless it has run out. */
export function storedCookieToken(entry: unknown, now: number): string | null {
  const { value, expires } = (entry ?? {}) as { value?: unknown; expires?: unknown };
  if (typeof value !== 'string' || !value) return null;
  if (expires === undefined || expires === null) return value;
  return typeof expires === 'string' && Date.parse(expires) > now ? value : null;
}
