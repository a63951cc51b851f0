import { useEffect, useEffectEvent, useState } from 'react';
import { OFFLINE } from '@/domain';
import { onBackOnline } from '@/platform/backOnline';
import { useAppAway } from '@/platform/foreground';
import { readingTime } from '@/platform/readingTime';
import { RECONNECT_FIRST } from '../sync/workspaceState';

const SHORT_MS = 4_000;

/**
 * What a failure's text still says once the phone is online again: that a call was not placed stays
 * true, that the phone is offline doesn't.
 */
export function onceOnline(text: string | null | undefined): string {
  return [OFFLINE, RECONNECT_FIRST]
    .reduce((rest, gone) => rest.replace(gone, ''), text ?? '')
    .trim();
}

/**
 * Calls when it is time for that: back online, and once more when the service has answered again. A
 * network that changes is gone for a moment only, so the owner, back at the app, reads the text first.
 */
export function useOnceOnline(connected: boolean, onReturn: () => void): void {
  const tell = useEffectEvent(onReturn);
  const away = useAppAway();
  const [returns, setReturns] = useState(0);
  useEffect(() => onBackOnline(() => setReturns((count) => count + 1)), []);
  useEffect(() => {
    if (!connected || away) return undefined;
    let timer: ReturnType<typeof setTimeout> | undefined;
    let current = true;
    void readingTime(SHORT_MS).then((ms) => {
      if (current) timer = setTimeout(tell, ms);
    });
    return () => {
      current = false;
      clearTimeout(timer);
    };
  }, [away, connected, returns]);
}
