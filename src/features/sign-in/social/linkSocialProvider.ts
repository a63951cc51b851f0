/*
 * Links a provider to the signed-in account by one of two ways, chosen by the route for this
 * phone. With a token from the kit, the service is sent the token and its list must then contain
 * that identity. With a visit to the browser, the account is read before and after and the
 * difference decides. The comparing is left to the linking functions, which get their access to
 * the service as callbacks.
 */
import { answered } from '@/api/auth/answered';
import { authClient } from '@/api/auth/authClient';
import {
  linkBrowserSocialIdentity,
  type LinkedIdentity,
  linkNativeSocialIdentity,
} from './linkedIdentity';
import { requiredGoogleIdToken } from './nativeGoogle';
import { phoneAuthRoute, socialSignInCancelled } from './signInWithSocial';
import type { SocialProvider } from './socialProviders';

/** Adds a provider's identity to the ways into the signed-in account. */
export async function linkSocialProvider(provider: SocialProvider): Promise<void> {
  if (phoneAuthRoute(provider) === 'native-token') {
    return linkNativeSocialIdentity(provider, {
      // The chooser is forced so that an account other than the last one used can be linked.
      selectIdentity: () => requiredGoogleIdToken(true),
      linkIdentity: async (name, idToken) => {
        answered(await authClient.linkSocial({ provider: name, idToken }));
      },
      linkedIdentities,
    });
  }
  return linkBrowserSocialIdentity(provider, {
    begin: async () => {
      const visit = authClient.linkSocial({
        provider,
        callbackURL: '/',
        errorCallbackURL: '/?authAction=link',
        ...(provider === 'google' && { additionalParams: { prompt: 'select_account' } }),
      });
      // A page that was closed has linked nothing, which the account itself will tell.
      answered(await visit.catch(ignoreCancelled));
    },
    snapshot: async () => {
      const session = answered(await authClient.getSession());
      // The owner goes into the snapshot so that a change of account during the visit is noticed.
      const ownerAccountId = session?.user.ownerAccountId;
      if (!ownerAccountId) throw new Error('The current account could not be verified.');
      return { ownerAccountId, identities: await linkedIdentities() };
    },
  });
}

const linkedIdentities = async (): Promise<readonly LinkedIdentity[]> =>
  answered(await authClient.listAccounts()) ?? [];

function ignoreCancelled(error: unknown) {
  // Only a cancellation becomes an empty answer; other errors go on to the caller.
  if (!socialSignInCancelled(error)) throw error;
  return { data: null, error: null };
}
