/*
 * Drives the terms through a signed-in client: the workspace shows no acceptance at first,
 * `agreed: false` is answered with 400, and agreeing to the current version records who accepted.
 * Each step relies on the one before it.
 */
import { senderTermsVersion as version } from '@/domain/accounts/senderTerms';
import { signedIn } from '../client';
import { Sandbox } from '../sandbox';

test('the workspace carries the terms, and who accepted them', async () => {
  const maya = await signedIn(await Sandbox.start());
  const terms = async () => (await maya.get('/v1/workspace')).body.senderTerms;
  expect(await terms()).not.toHaveProperty('acceptance');
  expect(await maya.post('/v1/account/terms', { version, agreed: false })).toEqual({
    status: 400,
    body: { error: 'Agree to the current Zandle terms.' },
  });
  await maya.post('/v1/account/terms', { version, agreed: true });
  expect(await terms()).toMatchObject({ version, acceptance: { ownerAccountId: 'account-maya' } });
});
