import { useEffect, useEffectEvent, useState } from 'react';
import { syncScreeningNumbers } from '../screening/screeningUploads';
import { withdrawWithoutAccess } from './sharingChoice';
import type { SharingContext } from './sharingContext';

/**
 * A sign-out first withdraws what this device shares. Should it then fail, the owner still shares:
 * the list goes out again, as soon as there is a connection.
 */
export function useSharingAfterSignOut(
  context: SharingContext,
  { shared, connected }: { shared: boolean; connected: boolean },
) {
  const [due, setDue] = useState<object>();
  const shareAgain = useEffectEvent(async () => {
    if (!(await withdrawWithoutAccess(context))) await syncScreeningNumbers(context, true);
  });
  const { committed } = context;
  useEffect(() => {
    if (!due || !connected) return;
    const settle = () => setDue((now) => (now === due ? undefined : now));
    // A failure is told as that of an update, which the owner can repeat.
    shareAgain().then(settle, () => {});
  }, [committed, connected, due]);

  return async (signOut: () => Promise<void>): Promise<void> => {
    try {
      await signOut();
    } catch (failure) {
      if (shared || due) setDue({});
      throw failure;
    }
  };
}
