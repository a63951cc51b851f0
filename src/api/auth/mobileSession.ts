import type { BetterAuthClientPlugin } from 'better-auth/client';
import { randomUUID } from 'expo-crypto';
import { setCookieOf } from '@/platform/http';
import { COOKIE_KEY, type CredentialStorage } from './endpointStorage';
import { opensSameAccount } from './opensSameAccount';
import { SessionAnswer } from './sessionAnswer';
import { nativeSessionToken, nativeSessionTokenFromStorage, withSessionEnd } from './sessionCookie';
import type { SessionData } from './sessionRules';
import { cookieHeader, withSetCookie } from './storedCookies';

type RedirectAnswer = { redirect?: boolean; url?: string } | null;
type RequestBody = Record<string, unknown> | undefined;

/**
 * Keeps the session's cookies in our own storage and sends them in an explicit header. They change
 * only when the service has answered, so a sign-out that never arrived leaves the person signed in.
 */
export function mobileSession(storage: CredentialStorage, scheme: string) {
  const storeCookies = (setCookie: string, sentToken: string | null) => {
    const stored = storage.getItem(COOKIE_KEY);
    const given = nativeSessionTokenFromStorage(withSetCookie(null, setCookie), Date.now());
    const storedToken = nativeSessionTokenFromStorage(stored, Date.now());
    // An answer about a credential that has been replaced meanwhile must not touch the new one.
    const opensSession = given !== null && given !== sentToken;
    if (!opensSession && storedToken !== sentToken) return;
    storage.setItem(COOKIE_KEY, withSetCookie(stored, setCookie));
  };

  const keepAsLongAs = ({ session }: SessionData) => {
    const stored = storage.getItem(COOKIE_KEY);
    const kept = withSessionEnd(stored, session);
    if (kept !== null && kept !== stored) storage.setItem(COOKIE_KEY, kept);
  };

  return {
    id: 'mobile-session',
    fetchPlugins: [
      {
        id: 'mobile-session',
        name: 'Mobile session',
        async init(url, options) {
          const body = options?.body as RequestBody;
          const cookie = cookieHeader(storage.getItem(COOKIE_KEY));
          return {
            url,
            options: {
              ...options,
              ...(body && { body: await withReturnAddresses(body, scheme) }),
              headers: {
                ...(options?.headers as Record<string, string>),
                ...(cookie && { Cookie: cookie }),
                'expo-origin': `${scheme}://`,
              },
            },
          };
        },
        hooks: {
          async onSuccess({ data, request, response }) {
            const sentToken = nativeSessionToken(request.headers.get('Cookie') ?? '');
            const setCookie = setCookieOf(response.headers);
            if (setCookie) storeCookies(setCookie, sentToken);
            const checked = SessionAnswer.safeParse(data);
            if (checked.success) keepAsLongAs(checked.data);

            const { redirect, url } = (data as RedirectAnswer) ?? {};
            if (!redirect || !url) return;
            const { visitProvider } = await import('./providerVisit');
            const { callbackURL } = JSON.parse(request.body) as { callbackURL: string };
            const baseUrl = String(request.baseURL);
            const cookies = storage.getItem(COOKIE_KEY);
            const brought = await visitProvider(url, callbackURL, { baseUrl, cookies });
            if (!brought) return;
            // Who is signed in already would go on writing in another person's session.
            const isLinking = new URL(request.url).pathname.endsWith('/link-social');
            const isOwn = async () =>
              (await opensSameAccount(baseUrl, cookies, withSetCookie(cookies, brought))) &&
              nativeSessionTokenFromStorage(storage.getItem(COOKIE_KEY), Date.now()) === sentToken;
            if (isLinking && !(await isOwn())) return;
            storeCookies(brought, sentToken);
          },
        },
      },
    ],
  } satisfies BetterAuthClientPlugin;
}

/**
 * Where a provider's page comes back to is named by a path; outside it needs the app's own scheme.
 * The word keeps any other link to the app from ending the visit with a session of its writer's.
 */
async function withReturnAddresses(
  body: Record<string, unknown>,
  scheme: string,
): Promise<Record<string, unknown>> {
  const paths = ['callbackURL', 'errorCallbackURL'].filter((name) => name in body);
  if (paths.length === 0) return body;
  const { createURL } = await import('expo-linking');
  const word = `?visit=${randomUUID()}`;
  const addresses = paths.map((name) => {
    const [path, query] = (body[name] as string).split('?');
    // The word comes first, as the visit ends only at an address that begins like `callbackURL`.
    return [name, createURL(`${path}${word}${query ? `&${query}` : ''}`, { scheme })];
  });
  return { ...body, ...Object.fromEntries(addresses) };
}
