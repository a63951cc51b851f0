// Only `AccountSheet` uses this, which no screen opens.

import { useState } from 'react';
import { plainError } from '@/domain';
import { StatusText } from '@/features/settings-kit';
import { useOneAtATime } from '@/state';
import { Button } from '@/ui';
import { othersSignedOut } from '../my-card/myCardIdentity';

type Props = { signOutOtherDevices: () => Promise<void>; disabled: boolean };

/**
 * Ends the other sessions through the function it is given and reports the outcome under its own
 * button, not through the workspace's messages.
 */
export function SignOutOtherDevices({ signOutOtherDevices, disabled }: Props) {
  const { busy, run } = useOneAtATime();
  // Error and notice share one object, so setting either one drops the other and the two are not
  // shown together.
  const [status, setStatus] = useState<{ error?: string; notice?: string }>({});
  async function signOut() {
    // Clears the last outcome first, so an old error does not stand beside "Updating devices…"
    // during a second try.
    setStatus({});
    try {
      await signOutOtherDevices();
      setStatus({ notice: othersSignedOut });
    } catch (error) {
      const fallback = "Couldn't sign out your other devices. Try again in a moment.";
      setStatus({ error: plainError(error, fallback) });
    }
  }
  return (
    <>
      <Button
        fill
        secondary
        onceSeen
        label={busy ? 'Updating devices…' : 'Sign out other devices'}
        disabled={disabled || busy}
        onPress={() => void run(signOut)}
      />
      <StatusText {...status} />
    </>
  );
}
