import { OFFLINE } from '@/domain';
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
