import { DeleteAccountScreen } from '@/features/settings/accounts/deletion/DeleteAccountScreen';
import { forgetAccountOnDevice } from './forgetAccountOnDevice';

/** Only the shell knows every store that keeps something of an account. */
export function DeleteAccountRoute() {
  return <DeleteAccountScreen forgetAccount={forgetAccountOnDevice} />;
}
