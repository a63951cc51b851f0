/*
 * Walks the Google connection as an owner would: the app asks for an address, the browser opens
 * the consent page, follows one of its links and is sent back. The tests then check the account
 * list after connecting, disconnecting, ailing and reconnecting, and the limit of eight accounts.
 * Each test starts with a new sandbox.
 */
import { signedIn, turn } from '../client';
import { Sandbox } from '../sandbox';

let sandbox: Sandbox;
let maya: Awaited<ReturnType<typeof signedIn>>;
beforeEach(async () => {
  sandbox = await Sandbox.start();
  maya = await signedIn(sandbox);
});

/** Follows the connection through the browser; gives where it goes back to. */
async function connect(answer: 'allow' | 'deny', body: object = { returnTarget: 'native' }) {
  const { authorizationUrl } = (await maya.post('/v1/google/connect', body)).body;
  const page = await (await sandbox.app.request(authorizationUrl)).text();
  // The link is relative, so it is resolved against the consent page's address below. The redirect
  // itself is not followed; its Location is the result.
  const link = new RegExp(`href="([^"]*answer=${answer})"`).exec(page)?.[1] ?? '';
  const back = await sandbox.app.request(new URL(link, authorizationUrl).href);
  return back.headers.get('Location');
}

const accounts = async () => (await maya.get('/v1/google/accounts')).body.accounts;

test('an account is connected in the browser, its calendars chosen, and disconnected', async () => {
  expect(await connect('deny')).toBe('vizez-app:///google-accounts?googleResult=denied');
  expect(await accounts()).toEqual([]);
  expect(await connect('allow')).toBe('vizez-app:///google-accounts?googleResult=connected');
  const [connected] = await accounts();
  expect(connected).toMatchObject({ status: 'ok', generation: 1 });

  const path = `/v1/google/accounts/${connected.id}`;
  const { calendars } = (await maya.get(`${path}/calendars`)).body;
  // The second calendar starts switched off, unlike the primary one before it, so enabling it is a
  // visible change.
  const calendarId = calendars[1].id;
  await maya.post(`${path}/calendars`, { calendarId, enabled: true });
  expect((await maya.get(`${path}/calendars`)).body.calendars[1].enabled).toBe(true);

  await maya.post(`${path}/disconnect`);
  expect(await accounts()).toEqual([]);
  await connect('allow', { accountId: connected.id });
  // The generation goes from 1 to 3 over one disconnection and one reconnection, so the account
  // continues its old record instead of starting again at 1.
  expect((await accounts())[0]).toMatchObject({ status: 'ok', generation: 3 });
});

test.each(['syncing', 'error', 'reconnect-needed'])(
  'an account that is "%s" with access withheld is whole again once it is reconnected',
  async (status) => {
    await connect('allow');
    await turn(sandbox, '/google/status', { status, withheld: ['contacts'] });
    const [ailing] = await accounts();
    expect(ailing.status).toBe(status);
    expect(ailing.resources).toContainEqual({ resource: 'contacts', status: 'disabled' });
    await connect('allow', { accountId: ailing.id });
    // One entry with the same email shows that reconnecting repaired the account and did not add a
    // second.
    expect(await accounts()).toMatchObject([{ status: 'ok', email: ailing.email }]);
  },
);

test('a ninth account is refused', async () => {
  for (let count = 0; count < 8; count += 1) await connect('allow');
  expect((await maya.post('/v1/google/connect')).status).toBe(409);
});

test('a disconnected account does not come back as the ninth', async () => {
  await connect('allow');
  const [{ id: accountId }] = await accounts();
  await maya.post(`/v1/google/accounts/${accountId}/disconnect`);
  for (let count = 0; count < 8; count += 1) await connect('allow');
  // A known id skips the limit only while its account is connected. This one gave up its place,
  // and eight others have filled the list.
  expect((await maya.post('/v1/google/connect', { accountId })).status).toBe(409);
});
