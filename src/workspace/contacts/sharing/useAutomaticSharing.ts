import { useEffect, useEffectEvent } from 'react';
import { nowAndOnForeground } from '@/platform/foreground';
import { syncScreeningNumbers } from '../screening/screeningUploads';
import { withdrawWithoutAccess } from './sharingChoice';
import type { SharingContext } from './sharingContext';

type Conditions = {
  /** The account is confirmed, and the service lists this device as one that shares. */
  shares: boolean;
  connected: boolean;
  /** Names the account, the device and the numbers that it would share. Empty while it can't. */
  coverageKey: string;
};

/** Keeps a shared list true by itself. Failures show as the screening state's own error. */
export function useAutomaticSharing(
  context: SharingContext,
  { shares, connected, coverageKey }: Conditions,
): void {
  // The device may still hold contacts to which access is gone, so that is asked before every upload.
  const renewList = useEffectEvent(async () => {
    if (await withdrawWithoutAccess(context)) return;
    if (context.screening.session.uploaded(coverageKey)) return;
    await syncScreeningNumbers(context, true, { automatic: true });
  });
  const { committed } = context;
  useEffect(() => {
    if (shares && connected) renewList().catch(() => {});
  }, [committed, connected, coverageKey, shares]);

  const followAddressBook = useEffectEvent(async () => {
    if (await withdrawWithoutAccess(context)) return;
    await context.contacts.refreshFromDevice('automatic');
  });
  useEffect(() => {
    if (!shares) return undefined;
    return nowAndOnForeground(() => void followAddressBook().catch(() => {}));
  }, [shares]);
}
