import { parseSetCookieHeader } from 'better-auth/cookies/utils';
import { parsedObject } from '../parsedObject';
import { storedCookieToken } from './sessionCookie';

/** Cookies by name, as the device keeps them: JSON text of their values and expiry dates. */
type StoredCookies = Record<string, { value: string; expires?: string | null }>;

/** The stored cookies after an answer with a Set-Cookie header. */
export function withSetCookie(stored: string | null, header: string, now = Date.now()): string {
  const cookies = { ...parsedObject(stored) } as StoredCookies;
  for (const [name, { value, expires, 'max-age': maxAge }] of parseSetCookieHeader(header)) {
    const ends = maxAge === undefined ? expires?.getTime() : now + maxAge * 1000;
    if (ends !== undefined && ends <= now) delete cookies[name];
    else cookies[name] = { value, expires: ends ? new Date(ends).toISOString() : null };
  }
  return JSON.stringify(cookies);
}

/** The Cookie header of the cookies that haven't run out; empty when there are none. */
export function cookieHeader(stored: string | null, now = Date.now()): string {
  const sent = Object.entries(parsedObject(stored) ?? {}).flatMap(([name, cookie]) => {
    const value = storedCookieToken(cookie, now);
    return value === null ? [] : `${name}=${value}`;
  });
  return sent.join('; ');
}
