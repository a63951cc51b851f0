import { channelSchemaHeaders } from '@/domain';
import { authClient } from './auth/authClient';

export type RequestSetup = { credentials: 'omit' | 'include'; headers: Record<string, string> };

/** Everywhere but on a web page the session's cookie travels in a header of our own. */
export function apiRequestInit(
  platform: 'android' | 'ios' | 'web',
  cookie: string,
  json: boolean,
): RequestSetup {
  const explicitCookie = platform !== 'web' && cookie !== '';
  return {
    credentials: platform === 'web' ? 'include' : 'omit',
    headers: {
      ...(json && { 'Content-Type': 'application/json' }),
      ...(explicitCookie && { Cookie: cookie }),
    },
  };
}

/** What a request of the signed-in person carries; without a Cookie nobody is signed in. */
export async function authenticatedRequestHeaders(isPost = false): Promise<RequestSetup> {
  const { credentials, headers } = apiRequestInit('android', authClient.getCookie(), isPost);
  return { credentials, headers: { ...headers, ...channelSchemaHeaders } };
}
