import { OFFLINE } from '@/domain';
import { isOffline, onBackOnline } from '@/platform/backOnline';
import { onNetworkChange } from '@/platform/network';
import { RECONNECT_FIRST } from '../sync/workspaceState';

const READ_MS = 4000;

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
 * Calls when it is time for that. From one network to the next a phone is offline for less than
 * anybody can read, so the text stays for a moment. The function that comes back ends the waiting.
 */
export function onOfflineOver(listener: () => void): () => void {
  let reading: ReturnType<typeof setTimeout> | undefined;
  const stopWatching = onBackOnline(() => {
    reading = setTimeout(listener, READ_MS);
  });
  // A phone that is offline again by then hasn't come back.
  const stopLosing = onNetworkChange((state) => {
    if (isOffline(state)) clearTimeout(reading);
  });
  return () => {
    clearTimeout(reading);
    stopWatching();
    stopLosing();
  };
}
