/*
 * Lets tests talk to the sandbox through `app.request`. `signedIn` signs in by e-mail, keeps the
 * cookies and sends them with each later request; `turn` sets a switch and sends no session.
 */
import { requiredCallCapabilityScope } from '@/domain/accounts/callCapability';
import { demoPassword, people } from './people';
import type { Sandbox } from './sandbox';

export type Client = Awaited<ReturnType<typeof signedIn>>;

export type Person = 'maya' | 'jonas' | 'priya';

/** A signed-in person's way to the sandbox's API, for tests: `await maya.post('/v1/calls', {...})`. */
export async function signedIn(sandbox: Sandbox, person: Person = 'maya') {
  const send = (path: string, init: RequestInit) =>
    sandbox.app.request(`http://127.0.0.1/vizez-api${path}`, init);
  // 'maya' is looked up as `account-maya`.
  const email = people.find(({ id }) => id === `account-${person}`)?.email;
  const json = { 'Content-Type': 'application/json' };
  // The `Origin` fits one of the trusted origins in `createSignIn`.
  const entered = await send('/api/auth/sign-in/email', {
    method: 'POST',
    headers: { ...json, Origin: 'http://127.0.0.1:1' },
    body: JSON.stringify({ email, password: demoPassword }),
  });
  // `a=1; Path=/` becomes `a=1`: the attributes are meant for a browser, and a request carries
  // only names with values.
  const cookie = entered.headers
    .getSetCookie()
    .map((text) => text.split(';')[0])
    .join('; ');

  const read = async (answer: Response | Promise<Response>) => {
    const response = await answer;
    const text = await response.text();
    // An empty body would make `JSON.parse` throw, so it is given as undefined.
    return { status: response.status, body: text === '' ? undefined : JSON.parse(text) };
  };
  const post = (path: string, body: unknown, headers = {}) =>
    read(
      send(path, {
        method: 'POST',
        headers: { ...json, Cookie: cookie, ...headers },
        body: JSON.stringify(body),
      }),
    );
  /** What a command on a call carries besides the session. */
  const callHeaders = async (path: string) => {
    // Paths that need no scope get no extra headers. For the others a token is fetched first, and
    // the same device id goes into that request and into the header.
    const scope = requiredCallCapabilityScope('POST', path);
    if (!scope) return {};
    const deviceId = `device-${person}`;
    const issued = await post('/v1/capabilities/calls', { deviceId, scopes: [scope] });
    return { 'X-Vuvov-Call-Capability': issued.body.token, 'X-Vuvov-Device': deviceId };
  };
  return {
    cookie,
    get: (path: string) => read(send(path, { headers: { Cookie: cookie } })),
    // Both this and `callHeaders` use the inner `post`, so fetching a token doesn't ask for
    // another.
    post: async (path: string, body: unknown = {}) => post(path, body, await callHeaders(path)),
    /** The answer as it came: sound, files, streams. */
    fetch: (path: string, headers = {}) => send(path, { headers: { ...headers, Cookie: cookie } }),
  };
}

/** Turns one of the sandbox's switches. */
export async function turn(sandbox: Sandbox, path: string, body: unknown = {}): Promise<unknown> {
  const response = await sandbox.app.request(`http://127.0.0.1/sandbox${path}`, {
    method: 'POST',
    body: JSON.stringify(body),
  });
  return response.json();
}
