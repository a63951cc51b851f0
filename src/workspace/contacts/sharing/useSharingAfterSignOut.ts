import { useEffect, useEffectEvent } from 'react';
import { syncScreeningNumbers } from '../screening/screeningUploads';
import { withdrawWithoutAccess } from './sharingChoice';
import type { SharingContext } from './sharingContext';

/**
 * A sign-out first withdraws what this device shares. Should it then fail, or the app end before it
 * is through, the owner still shares: the list goes out again, as soon as there is a connection.
 */
export function useSharingAfterSignOut(
  context: SharingContext,
  { shared, canShare }: { shared: boolean; canShare: boolean },
) {
  const { committed } = context;
  const { answer, dueAgain, noteSignOut, signOutFailed } = context.contacts.sharingAnswer;
  const shareAgain = useEffectEvent(async () => {
    if (await withdrawWithoutAccess(context)) return;
    const { _tag } = await syncScreeningNumbers(context, true);
    if (_tag === 'Acknowledged') answer();
  });
  useEffect(() => {
    // A failure is told as that of an update, which the owner can repeat.
    if (dueAgain && canShare && committed) shareAgain().catch(() => {});
  }, [canShare, committed, dueAgain]);

  return async (signOut: () => Promise<void>): Promise<void> => {
    const shares = shared || dueAgain;
    if (shares) await noteSignOut();
    try {
      await signOut();
    } catch (failure) {
      if (shares) signOutFailed();
      throw failure;
    }
  };
}
