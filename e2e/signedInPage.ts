/*
 * Signs a demo person in over HTTP and packs the session as browser storage, so a page can start
 * signed in without going through the forms. `signedInPage` opens a phone-sized page with that
 * state for Maya.
 */
import type { Browser, BrowserContextOptions, Page } from '@playwright/test';
import { demoPassword, people } from '../sandbox/people';
import type { RunningSandbox } from './sandboxProcess';

export type Person = 'maya' | 'jonas' | 'priya';

/** What a browser keeps after a person has signed in. */
export async function signedInState({ url }: RunningSandbox, person: Person) {
  const email = people.find(({ id }) => id === `account-${person}`)?.email;
  const answer = await fetch(`${url}/vizez-api/api/auth/sign-in/email`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json', Origin: url },
    body: JSON.stringify({ email, password: demoPassword }),
  });
  const [, token = ''] =
    /session_token=([^;]+)/.exec(answer.headers.get('X-Vizez-Set-Cookie') ?? '') ?? [];
  // The token is URL-encoded in the header and is stored decoded.
  const cookie = { value: decodeURIComponent(token), expires: null };
  // The storage key contains the sandbox's address in hex, so the state fits only the sandbox it
  // was made with: another port gives another key.
  const service = `vizez-auth-v2-endpoint-${Buffer.from(`${url}/vizez-api`).toString('hex')}`;
  const entry = {
    name: `secure:${service}:vizez-auth_cookie`,
    value: JSON.stringify({ 'vizez-app.session_token': cookie }),
  };
  return {
    cookies: [],
    origins: [{ origin: url, localStorage: [entry] }],
  } satisfies BrowserContextOptions['storageState'];
}

/** A page of the size of a phone, with the demo account signed in. */
export async function signedInPage(browser: Browser, sandbox: RunningSandbox): Promise<Page> {
  return browser.newPage({
    viewport: { width: 412, height: 915 },
    storageState: await signedInState(sandbox, 'maya'),
  });
}
