import { genericOAuth } from 'better-auth/plugins/generic-oauth';
import { people } from './people';

const pages = 'https://provider.sandbox';
const names = { google: 'Google', apple: 'Apple' };

/** Google and Apple as the sandbox has them: each asks who you are, and believes it. */
export const providers = genericOAuth({
  config: Object.entries(names).map(([providerId, name]) => ({
    providerId,
    name,
    clientId: 'sandbox',
    authorizationUrl: `${pages}/${name}`,
    getToken: async ({ code }) => ({ accessToken: code }),
    getUserInfo: async ({ accessToken }) => {
      const person = people.find(({ id }) => id === accessToken);
      return person ? { ...person, emailVerified: true } : null;
    },
  })),
});

/** The page of a provider, in place of a redirect to it. A refused visit is answered as it is. */
export function showProvider(answer: Response): Response {
  const location = answer.headers.get('Location');
  if (!location?.startsWith(pages)) return answer;
  const { pathname, searchParams } = new URL(location);
  const back = (outcome: Record<string, string>) => {
    const address = new URL(searchParams.get('redirect_uri') ?? '');
    const state = searchParams.get('state') ?? '';
    address.search = new URLSearchParams({ ...outcome, state }).toString();
    return address.href.replaceAll('&', '&amp;');
  };
  const choices = people.map(
    ({ id, name }) => `<p><a href="${back({ code: id })}">${name}</a></p>`,
  );
  const page = `<!doctype html>
<meta name="viewport" content="width=device-width">
<title>Sign in</title>
<body style="font: 18px/2 system-ui; padding: 24px">
<h1>Who are you at ${pathname.slice(1)}?</h1>
${choices.join('\n')}
<p><a href="${back({ error: 'access_denied' })}">Cancel</a></p>`;
  const headers = new Headers(answer.headers);
  headers.delete('Location');
  headers.set('Content-Type', 'text/html; charset=utf-8');
  return new Response(page, { headers });
}

/**
 * A phone is brought back with the session's cookies in the address. The app in a browser keeps its
 * session the same way, so it needs them too.
 */
export function bringCookiesBack(answer: Response): Response {
  const location = answer.headers.get('Location');
  const cookies = answer.headers.getSetCookie().join(', ');
  if (!location?.startsWith('http') || !cookies) return answer;
  const address = new URL(location);
  address.searchParams.set('cookie', cookies);
  const headers = new Headers(answer.headers);
  headers.delete('Set-Cookie');
  headers.set('Location', address.href);
  return new Response(null, { status: answer.status, headers });
}
