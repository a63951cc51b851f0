import { useEffect, useState } from 'react';
import type { Update } from '@/state';
import type { VizezSession } from '../../session/useVizezSession';
import type { WorkspaceSetters } from '../../sync/workspaceState';
import {
  openDeviceContactSources,
  type DeviceContactStore,
} from '../sources/deviceContactRepository';
import { createShownContacts, type ShownContacts } from './shownContacts';

/** The contacts of one account in one workspace on one device. */
export type OpenContacts = ShownContacts & {
  accountId: string;
  store: DeviceContactStore;
  /** False for good once another store has taken its place or the account is gone. */
  isLive(): boolean;
  setStatus(status: Update<string>): void;
  /** Those in which saved numbers are read, as they are now. */
  countries(): readonly string[];
};

/** Gives nothing while the store is being opened. */
export function useOpenContacts(
  session: Pick<VizezSession, 'account' | 'currentAccountId' | 'deviceId' | 'setError'>,
  workspaceIdentity: string,
  setters: WorkspaceSetters,
  setStatus: OpenContacts['setStatus'],
  countries: OpenContacts['countries'],
): OpenContacts | undefined {
  const { currentAccountId, deviceId, setError } = session;
  const accountId = session.account.id;
  const [opened, setOpened] = useState<{ key: string; contacts: OpenContacts }>();
  const key = JSON.stringify([accountId, workspaceIdentity, deviceId]);

  useEffect(() => {
    if (!workspaceIdentity) return undefined;
    let closed = false;
    const store = openDeviceContactSources(accountId, workspaceIdentity, deviceId, countries);
    const isLive = () => !closed && currentAccountId.current === accountId;
    const contacts = {
      ...createShownContacts(setters),
      accountId,
      store,
      isLive,
      setStatus,
      countries,
    };

    void store
      .open()
      .then((document) => {
        if (!isLive()) return;
        contacts.show(document);
        if (document.needsRefresh) setStatus('Contacts need a refresh. Import contacts again.');
      })
      .catch(() => {
        if (isLive()) setError('Contacts could not be opened on this device. Try again.');
      })
      // Also after a failure: the next action opens the store again.
      .finally(() => isLive() && setOpened({ key, contacts }));

    return () => {
      closed = true;
      store.repository.close();
      setOpened(undefined);
      setStatus('');
    };
  }, [
    accountId,
    countries,
    currentAccountId,
    deviceId,
    key,
    setError,
    setStatus,
    setters,
    workspaceIdentity,
  ]);

  return opened?.key === key ? opened.contacts : undefined;
}
