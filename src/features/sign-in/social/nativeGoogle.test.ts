/*
 * Runs the Google sign-in against a fake kit that records the steps taken before the chooser
 * opens, and checks the three ways it can end: a token, nothing, or an error.
 */
import { nativeGoogleIdToken } from './nativeGoogle';

// The spaces around the id are there to show that it is trimmed before it reaches the kit.
jest.mock('@/platform/buildSettings', () => ({ buildSettings: { googleWebClientId: ' web ' } }));

function kit(person: { userId: string; idToken?: string } | null) {
  const steps: string[] = [];
  return {
    steps,
    requirePlayServices: async () => void steps.push('services'),
    configure: (id: string) => void steps.push(id),
    signOut: async () => void steps.push('sign out'),
    signIn: async () => person,
  };
}

test('the token comes with the id it belongs to, after a new choice when one is asked for', async () => {
  const google = kit({ userId: 'g1', idToken: 'proof' });
  expect(await nativeGoogleIdToken(true, google)).toEqual({ token: 'proof', accountId: 'g1' });
  // The order matters: signing out belongs before the choice, after the kit has been configured.
  expect(google.steps).toEqual(['services', 'web', 'sign out']);
});

test('a closed chooser gives nothing, a person without a token is a failure', async () => {
  expect(await nativeGoogleIdToken(false, kit(null))).toBeNull();
  await expect(nativeGoogleIdToken(false, kit({ userId: 'g1' }))).rejects.toThrow(
    'Google did not return an identity token.',
  );
});
