import { openAuthSessionAsync } from 'expo-web-browser';
import { vizezAuthenticationOptions } from './endpointStorage';
import { parsedObject } from '../parsedObject';

/**
 * Shows a provider's sign-in page in the system's browser. The service brings the app back with the
 * session's cookies in the address; without any, the provider or the service refused the person.
 * Fails with the code "SIGN_IN_CANCELLED" when the person closed the page or said no.
 */
export async function visitProvider(
  page: string,
  returnAddress: string,
  { baseUrl, cookies }: { baseUrl: string; cookies: string | null },
): Promise<string | null> {
  // The browser knows none of the app's cookies: the service hands it the one that ties the visit
  // to this sign-in before it goes on to the provider.
  const entry = new URLSearchParams({ authorizationURL: page });
  const state = oauthState(cookies);
  if (state) entry.set('oauthState', state);

  const visit = await openAuthSessionAsync(
    `${baseUrl}/expo-authorization-proxy?${entry}`,
    returnAddress,
  );
  const returned = visit.type === 'success' ? new URL(visit.url).searchParams : null;
  if (!returned || returned.get('error') === 'access_denied') {
    throw Object.assign(new Error('The provider visit was cancelled.'), {
      code: 'SIGN_IN_CANCELLED',
    });
  }
  return returned.get('cookie');
}

function oauthState(cookies: string | null): string | undefined {
  const stored = parsedObject(cookies) ?? {};
  const name = `${vizezAuthenticationOptions.cookiePrefix}.oauth_state`;
  const entry = stored[`__Secure-${name}`] ?? stored[name];
  return (entry as { value?: string } | undefined)?.value;
}
