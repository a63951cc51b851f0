import type { HttpFetch } from './http';
import { unanswered } from './networkFailure';

export type { HttpFetch } from './http';

/**
 * A browser may neither set a Cookie header nor read the answer's Set-Cookie, so the same texts
 * travel under two other names that the sandbox knows.
 */
export const httpFetch: HttpFetch = async (input, init) => {
  const headers = new Headers(init?.headers);
  const cookie = headers.get('Cookie');
  if (cookie !== null) headers.set('X-Vizez-Cookie', cookie);
  headers.delete('Cookie');
  try {
    return await fetch(input, { ...init, headers, credentials: 'omit' });
  } catch (cause) {
    throw unanswered(cause, init?.signal);
  }
};

export function setCookieOf(headers: Headers): string | null {
  return headers.get('X-Vizez-Set-Cookie');
}
