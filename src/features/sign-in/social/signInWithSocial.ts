import { answered } from '@/api/auth/answered';
import { authClient } from '@/api/auth/authClient';
import { androidNativeGoogleReady, requiredGoogleIdToken } from './nativeGoogle';
import { socialAuthRoute, type SocialProvider } from './socialProviders';

/** The way a provider's sign-in takes on this phone. */
export const phoneAuthRoute = (provider: SocialProvider) =>
  socialAuthRoute('android', provider, androidNativeGoogleReady);

/** Ends once the service knows who signed in; what the provider's page said counts for nothing. */
export async function signInWithSocial(provider: SocialProvider): Promise<void> {
  answered(
    await authClient.signIn.social(
      phoneAuthRoute(provider) === 'native-token'
        ? { provider, idToken: await requiredGoogleIdToken(false) }
        : { provider, callbackURL: '/', errorCallbackURL: '/?authAction=sign-in' },
    ),
  );
  const session = await authClient.getSession();
  if (session.error || !session.data?.user.ownerAccountId) {
    throw new Error('Sign-in was not completed.');
  }
}

const cancelledCodes: readonly unknown[] = ['ERR_REQUEST_CANCELED', 'SIGN_IN_CANCELLED'];

/** Whether the person closed the sign-in, which needs no word from us. */
export function socialSignInCancelled(error: unknown): boolean {
  return cancelledCodes.includes((error as { code?: unknown } | null | undefined)?.code);
}
