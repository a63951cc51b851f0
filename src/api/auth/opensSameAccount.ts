import { SessionAnswer } from './sessionAnswer';
import { SESSION_CHECK_TIMEOUT_MS } from './sessionCheck';
import { cookieHeader } from './storedCookies';
import { wholeAnswerFetch } from './wholeAnswerFetch';

/** Whether the service opens one account to both of these stored cookies. False when it can't say. */
export async function opensSameAccount(
  baseUrl: string,
  ...cookies: [one: string | null, other: string | null]
): Promise<boolean> {
  const signal = AbortSignal.timeout(SESSION_CHECK_TIMEOUT_MS);
  const ownerOf = async (stored: string | null) => {
    // A renewal would be lost: its cookie is not kept here.
    const answer = await wholeAnswerFetch(`${baseUrl}/get-session?disableRefresh=true`, {
      headers: { Cookie: cookieHeader(stored) },
      signal,
    });
    return SessionAnswer.parse(JSON.parse(await answer.text())).account?.id;
  };
  try {
    const [one, other] = await Promise.all(cookies.map(ownerOf));
    return one !== undefined && one === other;
  } catch {
    return false;
  }
}
