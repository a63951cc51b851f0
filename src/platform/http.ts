import { fetch } from 'expo/fetch';
import { unanswered } from './networkFailure';

export type HttpFetch = typeof globalThis.fetch;

/**
 * Sends with exactly the headers given: the session travels in an explicit Cookie header, and the
 * system's own cookie jar stays out of it. Bodies can be read while they arrive.
 */
export const httpFetch = (async (url: string, init?: RequestInit) => {
  try {
    return await fetch(url, { ...(init as object), credentials: 'omit' });
  } catch (cause) {
    throw unanswered(cause, init?.signal);
  }
}) as unknown as HttpFetch;

/** The answer's Set-Cookie text. */
export function setCookieOf(headers: Headers): string | null {
  return headers.get('Set-Cookie');
}
