/*
 * Drives the cache with a made-up issuer and a fixed clock to show which capabilities it won't
 * hand out.
 */
import { CallCapabilityCache } from './callCapabilityCache';

test('what was asked for before a sign-out is never used', async () => {
  let issued = 0;
  const cache = new CallCapabilityCache({
    now: () => 0,
    // The token counts the requests: the late one used up 1, so the next is 2.
    issue: async () => ({ token: `${(issued += 1)}`, expiresAt: 60_000 }),
  });
  const late = cache.get('phone');
  cache.invalidate();
  await expect(late).rejects.toThrow('invalidated before it could be used');
  expect(await cache.get('phone')).toMatchObject({ token: '2', deviceId: 'phone' });
  // Only one capability is kept, so another device causes a new request.
  expect(await cache.get('tablet')).toMatchObject({ token: '3', deviceId: 'tablet' });
});

test('one that has run out on the way is refused', async () => {
  const issue = async () => ({ token: 't', expiresAt: 5 });
  const cache = new CallCapabilityCache({ issue, now: () => 5 });
  await expect(cache.get('phone')).rejects.toThrow('expired before it could be used');
});
