import type { VizezSession } from '../../session/useVizezSession';
import type { ScreeningContext } from '../screening/screeningContext';
import type { DeviceContacts } from '../useDeviceContacts';

/** Screening together with the parts of the phone that give it contacts and show how it went. */
export type SharingContext = ScreeningContext & {
  session: Pick<VizezSession, 'currentAccountId' | 'setError'>;
  contacts: Pick<
    DeviceContacts,
    'readDeviceContacts' | 'refreshFromDevice' | 'sharingAnswer' | 'setContactsStatus'
  >;
};

export function accountUnchanged({ session, accountId }: SharingContext): boolean {
  return session.currentAccountId.current === accountId;
}
