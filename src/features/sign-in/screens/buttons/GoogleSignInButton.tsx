/*
 * Puts Google's mark and label into the shared capsule, which receives the caller's props.
 */
import { SignInCapsule } from '../kit';
import { GoogleMark } from './ProviderMark';

export function GoogleSignInButton(button: { disabled: boolean; onPress: () => void }) {
  return (
    <SignInCapsule label="Continue with Google" leading={<GoogleMark size={20} />} {...button} />
  );
}
