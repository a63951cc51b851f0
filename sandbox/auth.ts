/*
 * Runs sign-in over an in-memory database and ties its users to the sandbox's accounts. Requests
 * pass through `handle` to the auth library, and the session cookie that results is later turned
 * into an account by `account`. The link between both sides is `ownerAccountId`: `enrol` sets it
 * to a person's id, other users get a random one, and `remove` finds the user by it. The caller's
 * `accounts` map is shared state that `account` reads and adds to.
 */
import { expo } from '@better-auth/expo';
import { betterAuth } from 'better-auth';
import { memoryAdapter } from 'better-auth/adapters/memory';
import { phoneNumber } from 'better-auth/plugins/phone-number';
import { randomUUID } from 'node:crypto';
import { vizezPlaceholderEmailSuffix } from '@/domain/accounts/password-accounts/passwordAccountChange';
import { vizezAuthenticationContract as contract } from '@/domain/numbers/cell/authenticationContract';
import type { Account } from './account';
import { demoPassword, people } from './people';
import { bringCookiesBack, providers, showProvider } from './providers';
import { qaGrants } from './qaGrants';

export type SignIn = ReturnType<typeof createSignIn>;

/** The sign-in server: sessions, texted codes, e-mail and password, providers, all in memory. */
export function createSignIn(
  accounts: Map<string, Account>,
  onCode: (to: string, code: string) => void,
) {
  const auth = betterAuth({
    basePath: `/vizez-api${contract.basePath}`,
    secret: 'a sandbox has no secrets to keep',
    logger: { level: 'error' },
    database: memoryAdapter({ user: [], session: [], account: [], verification: [] }),
    trustedOrigins: [
      'http://127.0.0.1:*',
      'http://localhost:*',
      'vizez-app://',
      'vizez-app-dev://',
    ],
    emailAndPassword: { enabled: true },
    account: {
      accountLinking: { trustedProviders: ['google', 'apple'], allowDifferentEmails: true },
    },
    rateLimit: { enabled: false },
    advanced: { cookiePrefix: contract.cookiePrefix, useSecureCookies: false },
    user: {
      additionalFields: {
        ownerAccountId: { type: 'string', input: false, defaultValue: () => randomUUID() },
        qaAccount: { type: 'boolean', input: false, required: false },
      },
    },
    plugins: [
      expo(),
      providers,
      qaGrants,
      phoneNumber({
        otpLength: contract.otpLength,
        expiresIn: contract.otpExpiresInSeconds,
        allowedAttempts: contract.otpAllowedAttempts,
        sendOTP: ({ phoneNumber: to, code }) => onCode(to, code),
        signUpOnVerification: {
          // '+12025550101' loses its plus sign and gets the suffix, so each number has an address
          // of its own. The user record needs one, though only a number was given.
          getTempEmail: (number) => `${number.slice(1)}${vizezPlaceholderEmailSuffix}`,
          getTempName: () => '',
        },
      }),
    ],
  });

  return {
    async handle(request: Request): Promise<Response> {
      const { pathname } = new URL(request.url);
      if (pathname.endsWith('/providers')) return Response.json({ apple: true, google: true });
      const answer = await auth.handler(request);
      if (pathname.endsWith('/expo-authorization-proxy')) return showProvider(answer);
      return pathname.includes('/callback/') ? bringCookiesBack(answer) : answer;
    },

    /** Gives every person of the sandbox a way in. */
    async enrol(): Promise<void> {
      const context = await auth.$context;
      // Hashed once, as everyone shares the demo password; the loop stores the hash, not the text.
      const password = await context.password.hash(demoPassword);
      for (const person of people) {
        const user = await context.internalAdapter.createUser(
          {
            name: person.name,
            email: person.email,
            emailVerified: true,
            ownerAccountId: person.id,
            phoneNumber: person.vizezNumber,
            phoneNumberVerified: true,
          },
          { method: 'admin' },
        );
        // Signing in by e-mail looks for a linked account with the provider 'credential'; a user
        // without one has no password to check.
        await context.internalAdapter.linkAccount({
          userId: user.id,
          accountId: user.id,
          providerId: 'credential',
          password,
        });
      }
    },

    /** The user goes with every session and every linked provider. */
    async remove(accountId: string): Promise<void> {
      // The library gives its users ids of their own, so the user is looked up by account id
      // first; for an unknown account nothing is deleted.
      const { adapter, internalAdapter } = await auth.$context;
      const where = [{ field: 'ownerAccountId', value: accountId }];
      const user = await adapter.findOne<{ id: string }>({ model: 'user', where });
      if (user) await internalAdapter.deleteUser(user.id);
    },

    /** Whose session the request carries. */
    async account(headers: Headers): Promise<Account | undefined> {
      // A renewal here would be lost: its cookie travels only with the answer to a session check.
      const session = await auth.api.getSession({ headers, query: { disableRefresh: true } });
      if (!session) return undefined;
      const { ownerAccountId: id, name, email, phoneNumber: vizezNumber } = session.user;
      // Returns the stored object itself: `perAccount` keys its values by the object, so a copy
      // with the same id would find none of them.
      const known = accounts.get(id);
      if (known) return known;
      // Reached on the first request of somebody whose account isn't in the map yet, such as after
      // a new sign-up. A number that is null is stored as undefined, which is what the optional
      // field allows.
      const created: Account = { id, name, email, vizezNumber: vizezNumber ?? undefined };
      accounts.set(id, created);
      return created;
    },
  };
}
