import { PhoneLoading } from '@/ui';
import { SplashHold } from '@/ui/splash';
import { SystemCallRecovery } from '../screens/SystemCallRecovery';

/** Stands in the account's place while it isn't known who is signed in. */
export function LoadingAccount() {
  return (
    <PhoneLoading aria-label="Loading account" aria-live="polite">
      <SplashHold />
      <SystemCallRecovery />
    </PhoneLoading>
  );
}
