import { useEffect, useEffectEvent } from 'react';
import { onBackOnline } from '@/platform/backOnline';
import { onForeground } from '@/platform/foreground';

/** Calls when the phone comes back online, and whenever the app comes to the foreground. */
export function useReturnToService(onReturn: () => void): void {
  const tell = useEffectEvent(onReturn);
  useEffect(() => {
    const stopWatching = onBackOnline(tell);
    const stopListening = onForeground(tell);
    return () => {
      stopWatching();
      stopListening();
    };
  }, []);
}
