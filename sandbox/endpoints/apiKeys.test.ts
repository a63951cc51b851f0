/*
 * Follows one API key from creation to revocation over HTTP. The secret text appears in the
 * creation answer alone, and what the list shows later has to equal the rest of that answer.
 */
import { signedIn } from '../client';
import { Sandbox } from '../sandbox';

test('a key is shown whole once, listed by its beginning, and revoked for good', async () => {
  const maya = await signedIn(await Sandbox.start());
  const wanted = { name: 'Agent', scopes: ['calls:write'], expiresInDays: 30 };
  const { key, ...listed } = (await maya.post('/v1/api-keys', wanted)).body;
  expect(key.startsWith(listed.prefix)).toBe(true);
  expect((await maya.get('/v1/api-keys')).body).toEqual({ keys: [listed] });

  expect(await maya.post('/v1/api-keys', { ...wanted, name: ' ' })).toEqual({
    status: 400,
    body: { error: 'Use a key name of 1 to 60 characters.' },
  });
  await maya.post(`/v1/api-keys/${listed.keyId}/revoke`);
  const [revoked] = (await maya.get('/v1/api-keys')).body.keys;
  expect(revoked.revokedAt).toEqual(expect.any(Number));
  // Revoking again must change nothing: the list is compared with the entry read after the first
  // time, revocation time included.
  await maya.post(`/v1/api-keys/${listed.keyId}/revoke`);
  expect((await maya.get('/v1/api-keys')).body.keys).toEqual([revoked]);
});
