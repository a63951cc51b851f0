/*
 * Checks when linking counts as done, with callbacks that stand in for the service and the
 * browser. The browser way is judged by two snapshots of the account, the native way by whether
 * the listed identities include the one that was chosen.
 */
import {
  type AccountSnapshot,
  linkBrowserSocialIdentity,
  linkNativeSocialIdentity,
} from './linkedIdentity';

const google = { providerId: 'google', accountId: 'g1' };
const otherGoogle = { providerId: 'google', accountId: 'g2' };
const apple = { providerId: 'apple', accountId: 'a1' };

const account = (...identities: AccountSnapshot['identities']) => ({
  ownerAccountId: 'maya',
  identities,
});

/**
 * The snapshots are handed out in order, so the first call gets the account before the visit and
 * the second the one after it.
 */
function visitBrowser(before: AccountSnapshot, after: AccountSnapshot) {
  const snapshots = [before, after];
  return linkBrowserSocialIdentity('google', {
    begin: async () => {},
    snapshot: async () => snapshots.shift()!,
  });
}

test('a visit to the browser has linked what the account did not have before', async () => {
  // A Google identity was there already; the second one, g2, is what makes this visit a success.
  await visitBrowser(account(google, apple), account(google, apple, otherGoogle));
  await expect(visitBrowser(account(google), account(google))).rejects.toThrow(
    'No new Google sign-in was linked. It may already be linked or the browser sign-in was closed.',
  );
  // Something new was added here, but by Apple, which doesn't count for a Google visit.
  await expect(visitBrowser(account(), account(apple))).rejects.toThrow(/^No new Google/);
});

test('a new identity counts for nothing once the account is another', async () => {
  // The new identity g1 would pass by itself, so the rejection comes from the changed owner.
  const jonas = { ...account(google), ownerAccountId: 'jonas' };
  await expect(visitBrowser(account(), jonas)).rejects.toThrow(
    'The account changed while linking sign-in. Please sign in again.',
  );
});

test('an identity from the kit is linked when the service lists that very one', async () => {
  const sent: unknown[] = [];
  const link = (linked: typeof google) =>
    linkNativeSocialIdentity('google', {
      selectIdentity: async () => ({ token: 'proof', accountId: 'g1' }),
      linkIdentity: async (...identity) => void sent.push(identity),
      linkedIdentities: async () => [linked],
    });
  await link(google);
  // The account id is kept back for the later comparison, and no nonce is sent when the kit gave
  // none.
  expect(sent).toEqual([['google', { token: 'proof' }]]);
  await expect(link(otherGoogle)).rejects.toThrow('Google sign-in was not linked.');
});
