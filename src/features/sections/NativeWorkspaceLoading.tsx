import { PhoneLoading } from '@/ui';
import { SplashHold } from '@/ui/splash';

/** While this is shown the splash screen stays up, if it still is. */
export function NativeWorkspaceLoading() {
  return (
    <PhoneLoading>
      <SplashHold />
    </PhoneLoading>
  );
}
