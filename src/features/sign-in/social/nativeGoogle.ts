/*
 * Gets a Google identity token from the kit on the phone, together with the account id that
 * linking later compares. A closed chooser is a plain null in the first function, and the second
 * turns it into an error for callers that can't go on without a token.
 */
import { buildSettings } from '@/platform/buildSettings';
import { type GoogleSignInKit, googleSignInKit } from '@/platform/googleSignIn';
import type { NativeIdentityToken } from './linkedIdentity';

/** Whether this build signs in by Google's kit on the phone instead of in the browser. */
export const androidNativeGoogleReady = buildSettings.nativeGoogleSignIn === '1';

/** Nothing when the owner closed the chooser. */
export async function nativeGoogleIdToken(
  forceAccountChooser = false,
  kit: GoogleSignInKit | undefined = googleSignInKit,
): Promise<NativeIdentityToken | null> {
  if (!kit) throw new Error('Google sign-in is not configured on this device.');
  await kit.requirePlayServices();
  kit.configure(buildSettings.googleWebClientId?.trim() ?? '');
  // Leaving the current Google account first means that the person chooses anew.
  if (forceAccountChooser) await kit.signOut();
  const person = await kit.signIn();
  if (!person) return null;
  if (!person.idToken) throw new Error('Google did not return an identity token.');
  return { token: person.idToken, accountId: person.userId };
}

export async function requiredGoogleIdToken(
  forceAccountChooser: boolean,
): Promise<NativeIdentityToken> {
  const token = await nativeGoogleIdToken(forceAccountChooser);
  if (token) return token;
  const message = 'Google sign-in was cancelled.';
  // The code is what socialSignInCancelled looks for, so this error can be told from a real
  // failure.
  throw Object.assign(new Error(message), { code: 'SIGN_IN_CANCELLED' });
}
