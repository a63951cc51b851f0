/*
 * Hands out random, expiring grants for an account's email and exchanges them for a signed-in
 * session. The switch puts a grant into a map in this module's memory and `/qa/redeem` looks it up
 * there, so both have to run in the same process.
 */
import { APIError, createAuthEndpoint } from 'better-auth/api';
import { setSessionCookie } from 'better-auth/cookies';
import { randomBytes } from 'node:crypto';
import { z } from 'zod';
import { qaGrantLifetimeMs } from '@/domain/accounts/qa/qaLease';
import { post } from './endpoint';

const grants = new Map<string, { email: string; expiresAt: number }>();

export const qaGrantSwitch = post('/qa-grant', ({ account: { email = '' } }) => {
  const grant = randomBytes(32).toString('base64url');
  grants.set(grant, { email, expiresAt: Date.now() + qaGrantLifetimeMs });
  return { grant };
});

/** Opens a session for a grant, once. */
export const qaGrants = {
  id: 'qa-grants',
  endpoints: {
    redeem: createAuthEndpoint(
      '/qa/redeem',
      { method: 'POST', body: z.object({ grant: z.string() }) },
      async (call) => {
        const { internalAdapter: users } = call.context;
        const granted = grants.get(call.body.grant);
        // Removed before the first `await`, so two requests with the same grant can't both find
        // it. An expired grant is dropped here too.
        grants.delete(call.body.grant);
        const found =
          granted && granted.expiresAt > Date.now() && (await users.findUserByEmail(granted.email));
        if (!found) throw new APIError('FORBIDDEN', { message: 'This grant is not valid.' });
        await setSessionCookie(call, {
          session: await users.createSession(found.user.id),
          user: found.user,
        });
        return call.json({ ok: true });
      },
    ),
  },
};
