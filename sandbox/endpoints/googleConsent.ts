/*
 * Stands in for Google's consent step. A request is stored under a random state, the page offers
 * "allow" and "deny" with that state, and the answer uses the state up, calls grant if access was
 * given, and sends the browser back to the app with the result. The grant function is passed in by
 * the caller, so this code does not touch the accounts itself.
 */
import { randomUUID } from 'node:crypto';
import { StartGoogleConnect } from '@/domain/accounts/google/googleAccountRecords';
import { decode } from '@/domain/base/record';
import { type Account, perAccount } from '../account';
import { get, post } from '../endpoint';
import { people } from '../people';

/** The connections that wait for the owner's word in the browser, by their one-time state. */
const pendingOf = perAccount(() => new Map<string, StartGoogleConnect>());
/**
 * A result set ahead of time, which takes the place of the owner's next answer.
 */
const planOf = perAccount((): { result?: string } => ({}));

/** Gives the path of the page that asks the owner. */
export function beginConsent(owner: Account, request: StartGoogleConnect): string {
  const state = randomUUID();
  pendingOf(owner).set(state, request);
  return `/sandbox/google/consent?state=${state}`;
}

/** Opened in the system's browser, which has no session: it asks who you are, and believes it. */
export function browserSignInPage(target = ''): Response {
  const links = people.map(({ id, name }) =>
    link(`/sandbox/google/signed-in?${new URLSearchParams({ id, target })}`, name),
  );
  return page('Who are you at Zandle?', links);
}

/** The pages that stand for Google's: the browser comes here and goes back with the owner's word. */
export const consentSwitches = (grant: (owner: Account, request: StartGoogleConnect) => void) => [
  post('/google/next-result', ({ account, body }) => {
    planOf(account).result = (body as { result?: string }).result;
  }),

  get('/google/signed-in', ({ query, sandbox }) => {
    // A target that the schema does not accept leaves an empty request, which later returns to the
    // web app.
    const request = decode(StartGoogleConnect, { returnTarget: query.get('target') }) ?? {};
    return redirect(beginConsent(sandbox.account(query.get('id') ?? ''), request));
  }),

  get('/google/consent', ({ query }) => {
    // The state goes into both an address and an HTML attribute; encoding keeps it one query value
    // and keeps double quotes out of the attribute.
    const state = encodeURIComponent(query.get('state') ?? '');
    // The relative link resolves beside the consent page, which leads to the answer route below.
    const links = ['allow', 'deny'].map((word) =>
      link(`answer?state=${state}&answer=${word}`, word),
    );
    return page('Let Zandle read this Google account?', links);
  }),

  get('/google/answer', ({ query, sandbox }) => {
    const state = query.get('state') ?? '';
    // The browser sends no session here, so the state alone tells whose request this is.
    const owner = [...sandbox.accounts.values()].find((account) => pendingOf(account).has(state));
    const request = owner && pendingOf(owner).get(state);
    if (!request) return backToApp('expired');
    // The state is removed before anything is granted. Opening the same link again finds nothing
    // and gives "expired".
    pendingOf(owner).delete(state);
    // A planned result wins over the link that was clicked: with "connected" planned, even "deny"
    // grants access. The plan is then cleared, so it holds for one answer.
    const { result = query.get('answer') === 'allow' ? 'connected' : 'denied' } = planOf(owner);
    planOf(owner).result = undefined;
    if (result === 'connected') grant(owner, request);
    return backToApp(result, request);
  }),
];

const appSchemes: Partial<Record<string, string>> = {
  native: 'vizez-app://',
  'native-development': 'vizez-app-dev://',
};

function backToApp(googleResult: string, { returnTarget = 'web' }: StartGoogleConnect = {}) {
  const query = new URLSearchParams({ googleResult });
  return redirect(`${appSchemes[returnTarget] ?? ''}/google-accounts?${query}`);
}

const redirect = (Location: string) => new Response(null, { status: 302, headers: { Location } });

const link = (address: string, text: string) => `<p><a href="${address}">${text}</a></p>`;

function page(question: string, links: string[]): Response {
  const html = `<!doctype html><meta name="viewport" content="width=device-width">
    <title>In the sandbox</title><body style="font: 18px/2 system-ui; padding: 24px">
    <h1>${question}</h1>${links.join('')}`;
  return new Response(html, { headers: { 'Content-Type': 'text/html; charset=utf-8' } });
}
