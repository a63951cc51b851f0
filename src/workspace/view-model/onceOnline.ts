import { useEffect, useEffectEvent } from 'react';
import { OFFLINE } from '@/domain';
import { onBackOnline } from '@/platform/backOnline';
import { RECONNECT_FIRST } from '../sync/workspaceState';

/**
 * What a failure's text still says once the phone is online again: that a call was not placed stays
 * true, that the phone is offline doesn't.
 */
export function onceOnline(text: string | null | undefined): string {
  return [OFFLINE, RECONNECT_FIRST]
    .reduce((rest, gone) => rest.replace(gone, ''), text ?? '')
    .trim();
}

/** Calls when it is time for that: back online, and once more when the service has answered again. */
export function useOnceOnline(connected: boolean, onReturn: () => void): void {
  const tell = useEffectEvent(onReturn);
  useEffect(() => {
    if (connected) tell();
    return onBackOnline(tell);
  }, [connected]);
}
