/*
 * Joins the contacts of the service, Google and the device into the list that is shown, and offers
 * the reads and the link changes that alter it. `useOpenContacts` opens the account's store; while
 * it is open, effects watch Google and reread the address book now and on each foreground. What
 * the store holds comes back as a projection, which feeds duplicates, links and separations. The
 * actions fetch the open store when they are called and throw while there is none.
 */
import { useEffect, useEffectEvent, useMemo, useState } from 'react';
import { createContactResync, workspaceCacheStore, type ContactSourceProjection } from '@/data';
import { vizezNative } from '@/native';
import { nowAndOnForeground } from '@/platform/foreground';
import { accountNames, countriesOf } from '@/presentation';
import { createStore, useLatest, useLatestHandler, useStore } from '@/state';
import type { VizezSession } from '../session/useVizezSession';
import { emptyList } from '../sync/workspaceState';
import type { WorkspaceSyncState } from '../sync/workspaceSyncState';
import { readContactsPermission } from './contactsAccess';
import {
  refreshAddressBook,
  rereadAddressBook,
  type AddressBookResync,
} from './device/addressBookReads';
import { cloudContactIdsOf, useDisplayContacts } from './device/useDisplayContacts';
import { useDuplicates } from './device/useDuplicates';
import { useOpenContacts, type OpenContacts } from './device/useOpenContacts';
import { useSharingAnswer } from './device/useSharingAnswer';
import { watchGoogleContacts } from './device/watchGoogleContacts';
import { CONTACTS_STILL_OPENING } from './sources/deviceContactRepository';
import type { LinkingRequest, SeparationRequest } from './sources/separationCommands';

export type DeviceContacts = ReturnType<typeof useDeviceContacts>;

/**
 * Stands in while no contacts are open, so that `useStore` can be called in each render as hooks
 * must. Being one constant, it does not cause a new subscription.
 */
const noProjection = createStore<ContactSourceProjection | null>(null);

/** The part of the personal phone that joins the service's, Google's and the device's contacts. */
export function useDeviceContacts(session: VizezSession, workspace: WorkspaceSyncState) {
  const { accountHydrated, currentAccountId, deviceId } = session;
  const { workspaceIdentity } = workspace.view;
  // Nothing of the device or the sources shows until the account is hydrated. The shared
  // `emptyList` keeps the same identity, so memos do not run again for it.
  const deviceContacts = accountHydrated ? workspace.deviceContacts : emptyList;
  const sourceContacts = accountHydrated ? workspace.sourceContacts : emptyList;

  // Apart from the session's status line, which tells whether calling works.
  const [contactsStatus, setContactsStatus] = useState('');
  // One instance for as long as the hook lives, used by automatic and explicit reads alike, so
  // both go by the same record of earlier reads.
  const [resync] = useState<AddressBookResync>(() => createContactResync(workspaceCacheStore));
  const { account } = session;
  const { lines } = workspace.data;
  const countries = useLatestHandler(() => countriesOf({ account, lines }));
  const opened = useOpenContacts(
    session,
    workspaceIdentity,
    workspace.setters,
    setContactsStatus,
    countries,
  );
  // For the actions: after a wait they need the contacts that are open by then, not those of the
  // render that created them.
  const latest = useLatest(opened);
  const projection = useStore(opened?.projection ?? noProjection);

  const sharingAnswer = useSharingAnswer(session.deviceScope);
  // An answer that is not known yet counts as not given.
  const answered = sharingAnswer.answered === true;
  // As an effect event it sees the current number of contacts without making the effect depend on
  // it; otherwise each change of the list would start another read. Nobody asked for this read, so
  // its failure is not reported.
  const reread = useEffectEvent((contacts: OpenContacts) => {
    const cachedContacts = deviceContacts.length;
    rereadAddressBook(contacts, resync, { cachedContacts, answered }).catch(() => {});
  });
  useEffect(() => opened && watchGoogleContacts(opened), [opened]);
  // `answered` is listed although only the event uses it: answering the question about sharing has
  // to start a read at once, not at the next foreground.
  useEffect(() => opened && nowAndOnForeground(() => reread(opened)), [answered, opened]);

  // The saved lists show before their document is open, and hold the service's contacts too.
  const cloudContactIds = projection?.cloudContactIds ?? cloudContactIdsOf(sourceContacts);
  const { visibleData } = workspace;
  const contacts = useDisplayContacts(
    visibleData,
    deviceContacts,
    sourceContacts,
    cloudContactIds,
    deviceId,
    countriesOf({ account, lines: visibleData.lines }),
  );
  const linkedSources = projection?.linkedSources;

  // Throws a message meant for the owner instead of giving null, so each action can rely on an
  // open store.
  function requireOpen(): OpenContacts {
    if (!latest.current) throw new Error(CONTACTS_STILL_OPENING);
    return latest.current;
  }

  return {
    contacts,
    /** Who is saved under which number. */
    names: accountNames({ ...visibleData, account, contacts }),
    countries,
    sourceContacts,
    duplicates: useDuplicates(sourceContacts, contacts, projection, workspaceIdentity),
    contactSourceLinks: useMemo(
      () => linkedSources?.filter(({ sources }) => sources.length > 1) ?? emptyList,
      [linkedSources],
    ),
    contactSourceSeparations: projection?.separatedSources ?? emptyList,
    sharingAnswer,
    contactsStatus,
    setContactsStatus,

    /** May show the system's prompt. Gives nothing once the caller is no longer current. */
    async readDeviceContacts(current: () => boolean) {
      // The prompt can stay up for long, and the account may change meanwhile. So `current` is
      // asked before the store is fetched, as that could by then be another account's.
      const permission = await vizezNative.requestContactsPermission();
      if (!current()) return undefined;
      return refreshAddressBook(requireOpen(), resync, { permission, current, explicit: true });
    },

    /** Shows no prompt. */
    async refreshFromDevice(mode: 'explicit' | 'automatic' = 'explicit') {
      // Noted before the first wait, so that the read can tell later whether it still works for
      // the account that asked.
      const accountId = currentAccountId.current;
      const current = () => currentAccountId.current === accountId;
      const permission = await readContactsPermission();
      const explicit = mode === 'explicit';
      return refreshAddressBook(requireOpen(), resync, { permission, current, explicit });
    },

    async allowContactLinking(request: LinkingRequest) {
      const { store, isLive, show } = requireOpen();
      const { document, contactId, status } = await store.allowLinking(request);
      // The change is saved at this point. Showing it would put one account's document on
      // another's screen, so the caller gets an error instead.
      if (!isLive()) throw new Error('This account changed. Open the contact again.');
      show(document);
      return { contactId, status };
    },

    /** Gives the function that undoes it. */
    async separateContactSources(request: SeparationRequest): Promise<() => Promise<void>> {
      const { store, isLive, show } = requireOpen();
      const made = await store.separate(request);
      // `made` may be empty, in which case nothing is shown and the function returned below does
      // nothing.
      if (made && isLive()) show(made.document);
      return async () => {
        if (!made || !isLive()) return;
        // Names the separation by the command that made it, together with the revision it led to.
        // The account is checked before and after, since it can change during the wait.
        const undone = await store.clearSeparation(made.commandId, made.document.identity.revision);
        if (isLive()) show(undone.document);
      };
    },
  };
}
