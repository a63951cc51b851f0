/*
 * Runs the real authentication client against a sandboxed service and checks whose session the
 * device holds after sign-in, sign-out, linking, lost answers and broken ones. One service and one
 * client serve all the tests, so the stored credential passes from test to test, and those that
 * need a certain person enter or sign out first. Faults are set just before the request they are
 * meant for. Visits to a provider go through a mocked openAuthSessionAsync, which gives back the
 * address that the client then reads.
 */
import { openAuthSessionAsync } from 'expo-web-browser';
import { signedIn } from '../../../sandbox/client';
import { startSandboxedApi } from '../sandboxedApi.fixture';
import { nativeSessionToken } from './sessionCookie';

let service: Awaited<ReturnType<typeof startSandboxedApi>>;
let credential: typeof import('./authClient').nativeCredentialLifetime;

beforeAll(async () => {
  service = await startSandboxedApi();
  // The client's module works out its service address while loading, so it is imported after the
  // sandbox has started.
  credential = (await import('./authClient')).nativeCredentialLifetime;
});

beforeEach(() => service.begin());
afterAll(() => service.close());

/** Whose session the stored credential opens. */
const whose = async () =>
  (await service.api.authClient.getSession()).data?.user.ownerAccountId ?? null;

test('a texted code opens a session under the number as the app calls it', async () => {
  const { phoneNumber, getSession } = service.api.authClient;
  const vizezNumber = '+12025550199';
  await phoneNumber.sendOtp({ vizezNumber });
  const code = service.code(vizezNumber);
  const wrong = await phoneNumber.verify({ vizezNumber, code: 'wrong!' });
  expect(wrong.error).toMatchObject({ status: 400, code: 'INVALID_OTP' });
  expect(await phoneNumber.verify({ vizezNumber, code })).toMatchObject({ error: null });
  expect((await getSession()).data?.account).toMatchObject({ vizezNumber });
});

// Cookies change only on a successful answer: the 503 leaves Maya signed in, and the second
// sign-out empties the store.
test('a sign-out ends the session only when the service has answered', async () => {
  const { signOut } = service.api.authClient;
  await service.enter(0);
  await service.fault({ path: '/api/auth/sign-out', status: 503 });
  expect(await signOut()).toMatchObject({ error: { status: 503 } });
  expect(await whose()).toBe('account-maya');
  await signOut();
  expect([service.api.authClient.getCookie(), await whose()]).toEqual(['', null]);
});

test('whoever leaves is gone from the device at once, whatever the service answers', async () => {
  const { getCookie, leave } = service.api.authClient;
  await service.enter(0);
  const headers = { 'X-Vizez-Cookie': getCookie() };
  const left = leave();
  // Read before `left` is awaited: leave() empties the store before its request, and passes the
  // old cookie along in a header of its own.
  expect(getCookie()).toBe('');
  expect(await left).toMatchObject({ error: null });
  // Asks with the old cookie itself, as the emptied store would look signed out even if the
  // service had kept the session open.
  const known = await fetch(`${service.api.apiBaseUrl()}/api/auth/get-session`, { headers });
  expect(await known.json()).toBeNull();

  await service.enter(0);
  await service.fault({ path: '/api/auth/sign-out', status: 503 });
  expect(await leave()).toMatchObject({ error: { status: 503 } });
  expect(await whose()).toBeNull();
});

// The delayed sign-out was sent with Maya's token. When its answer comes the store holds Jonas's,
// and storeCookies drops an answer that opens no session and belongs to another token.
test('a late answer about the last session leaves the new one alone', async () => {
  await service.enter(0);
  await service.fault({ path: '/api/auth/sign-out', delayMs: 200 });
  const leaving = service.api.authClient.signOut();
  await service.enter(1);
  await leaving;
  expect(await whose()).toBe('account-jonas');
});

test.each([
  ['another person’s is not', 'jonas', false],
  ['a new one of the same person is', 'maya', true],
] as const)('of the sessions that a linking visit brings, %s taken', async (_, person, isTaken) => {
  const { linkSocial, getCookie } = service.api.authClient;
  await service.enter(0);
  const before = nativeSessionToken(getCookie());
  const { cookie } = await signedIn(service.sandbox, person);
  const url = `vizez-app://?cookie=${encodeURIComponent(`${cookie}; Path=/`)}`;
  jest.mocked(openAuthSessionAsync).mockResolvedValueOnce({ type: 'success', url });
  expect(await linkSocial({ provider: 'google', callbackURL: '/' })).toMatchObject({ error: null });
  // Maya stays signed in either way, so only the token shows whether the session that came with
  // the visit was stored.
  const isReplaced = nativeSessionToken(getCookie()) !== before;
  expect([await whose(), isReplaced]).toEqual(['account-maya', isTaken]);
});

/** Opens pages as the phone does: only an address that begins like the given one ends the visit. */
const visitThatEndsAt = (lead: (page: string) => Promise<string>) =>
  jest.mocked(openAuthSessionAsync).mockImplementationOnce(async (page, returnAddress) => {
    const url = await lead(page);
    return url.startsWith(returnAddress!) ? { type: 'success', url } : { type: 'dismiss' as never };
  });

/**
 * Both addresses get the same visit word ahead of their own query: `/?visit=…` and
 * `/?visit=…&authAction=sign-in`. The second therefore begins like the first, and a cancelled
 * visit ends there too.
 */
const googleSignIn = () =>
  service.api.authClient.signIn.social({
    provider: 'google',
    callbackURL: '/',
    errorCallbackURL: '/?authAction=sign-in',
  });

test('a visit to a provider signs in whom it names, or tells why not', async () => {
  const choose = (choice: RegExp) => async (page: string) => {
    const asked = await fetch(page);
    const link = choice.exec(await asked.text())![1]!.replaceAll('&amp;', '&');
    const headers = { Cookie: asked.headers.get('X-Vizez-Set-Cookie')! };
    // The redirect is not followed, because its Location is the address that would lead back into
    // the app.
    return (await fetch(link, { headers, redirect: 'manual' })).headers.get('Location')!;
  };
  await service.api.authClient.signOut();
  visitThatEndsAt(choose(/href="([^"]*)">Cancel/));
  await expect(googleSignIn()).rejects.toMatchObject({ code: 'SIGN_IN_CANCELLED' });
  visitThatEndsAt(choose(/href="([^"]*)">Jonas/));
  await googleSignIn();
  expect(await whose()).toBe('account-jonas');
});

// The cookie in this link is a valid one of Jonas's, but the address lacks the visit word. It
// doesn't begin like the return address, so the visit counts as dismissed.
test('a link that somebody else wrote signs nobody in', async () => {
  await service.api.authClient.signOut();
  const { cookie } = await signedIn(service.sandbox, 'jonas');
  visitThatEndsAt(async () => `vizez-app:///?cookie=${encodeURIComponent(`${cookie}; Path=/`)}`);
  await expect(googleSignIn()).rejects.toMatchObject({ code: 'SIGN_IN_CANCELLED' });
  expect(await whose()).toBeNull();
});

// Tokens are compared, not people: a check of the session leaves the version alone, while entering
// again as Maya brings a new token and raises it by one.
test('only another session counts as another credential', async () => {
  await service.enter(0);
  const { version } = credential.getSnapshot();
  await whose();
  expect(credential.getSnapshot()).toEqual({ version, writing: false });
  await service.enter(0);
  expect(credential.getSnapshot()).toEqual({ version: version + 1, writing: false });
});

test('a renewal whose answer was lost is made good by the next check', async () => {
  const dayMs = 24 * 3_600_000;
  await service.enter(0);
  await service.turn('/clock', { ms: 6 * dayMs });
  await service.fault({ path: '/api/auth/get-session', lose: 'after' });
  // The lost answer makes the check fail but leaves the stored cookie as it was, so the next check
  // can still send it.
  await expect(whose()).rejects.toThrow();
  expect(await whose()).toBe('account-maya');
  await service.turn('/clock', { ms: 2 * dayMs });
  expect(await whose()).toBe('account-maya');
  await service.turn('/clock', { ms: 0 });
});

// The client's jsonParser turns an empty text, `false`, `0` and `""` into `{}`, since only a
// written `null` means that nobody is signed in.
test.each([
  [200, ''],
  [200, 'false'],
  [200, '0'],
  [200, '""'],
  [200, '{"portal":"Welcome!"}'],
  [401, '<html>Sign in to this Wi-Fi</html>'],
  [403, '<html>Forbidden</html>'],
])('the answer %d "%s" is a failed check, not a sign-out', async (status, body) => {
  const { session } = service.api.authClient;
  await session.refetch();
  const { data } = session.getSnapshot();
  const headers = { 'Content-Type': 'application/json' };
  await service.fault({ path: '/api/auth/get-session', status, body, headers });
  await session.refetch();
  expect(session.getSnapshot()).toMatchObject({ data, error: expect.any(Error) });

  const next = session.refetch();
  // One microtask is enough for the new state to show: the old error is cleared before the service
  // has answered.
  await Promise.resolve();
  expect(session.getSnapshot()).toMatchObject({ isRefetching: true, error: null });
  await next;
  expect(session.getSnapshot()).toMatchObject({ isRefetching: false, error: null });
  // Compares identity: a check that finds the same session must hand out the same object as before
  // the failure.
  expect(session.getSnapshot().data).toBe(data);
});
