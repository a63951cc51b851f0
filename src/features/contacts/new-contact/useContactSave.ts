import { useEffect, useEffectEvent, useMemo, useRef, useState } from 'react';
import { plainError, resolveContactNumber } from '@/domain';
import { haptics } from '@/platform/haptics';
import { showSnackbar } from '@/ui';
import {
  useErrorReport,
  useInboxOpen,
  useVizezActions,
  useVizezState,
  useWorkspaceActions,
} from '@/workspace';

/** How long a contact that was sent off is waited for. */
const ARRIVAL_MS = 5000;

type SentContact = {
  name: string;
  number: string;
  /** The contacts that there were before. */
  knownIds: ReadonlySet<string>;
};

/** Saves a new contact, and opens it as soon as it is among the phone's. */
export function useContactSave(country: string | undefined) {
  const contacts = useVizezState((vizez) => vizez.contacts);
  const { addContact } = useVizezActions();
  const { close, setBusy, setFormError, showContactById, startContact } = useWorkspaceActions();
  const isViewOpen = useInboxOpen();
  const report = useErrorReport((error = '') => setFormError(error));
  const [sent, setSent] = useState<SentContact>();
  const [givenUp, giveUp] = useState<SentContact>();
  const submitted = useRef(false);
  const shown = useRef(true);
  useEffect(() => {
    shown.current = true;
    return () => {
      shown.current = false;
      // Without a connection, it may be long until it is known what became of the save.
      if (submitted.current) setBusy(false);
    };
  }, [setBusy]);

  function fail(message: string): void {
    submitted.current = false;
    haptics.reject();
    report(message, "The contact couldn't be saved.");
  }

  async function save(name: string, number: string): Promise<void> {
    if (submitted.current) return;
    submitted.current = true;
    setBusy(true);
    setFormError(null);
    const contact = { name, number, knownIds: new Set(contacts.map(({ id }) => id)) };
    try {
      await addContact(name, number, '');
      if (!shown.current) return showSnackbar({ message: `${name} was saved` });
      haptics.confirm();
      setSent(contact);
    } catch (error) {
      // The next view has neither its form nor its outcome: an answer that was lost is lost for good.
      if (!isViewOpen()) return showSnackbar({ message: `${name} may not have been saved` });
      fail(plainError(error, "Couldn't save this contact. Try again in a moment."));
    } finally {
      if (shown.current) setBusy(false);
    }
  }

  const leave = useEffectEvent((openedId?: string) => {
    if (!shown.current) return;
    shown.current = false;
    close();
    startContact();
    if (openedId) showContactById(openedId);
  });

  const arrivedId = useMemo(
    () =>
      sent &&
      contacts.find(
        ({ id, name, vizezNumber = '' }) =>
          !sent.knownIds.has(id) &&
          name === sent.name &&
          resolveContactNumber(vizezNumber, country) === sent.number,
      )?.id,
    [contacts, country, sent],
  );
  useEffect(() => {
    if (arrivedId) leave(arrivedId);
  }, [arrivedId]);

  const stopWaiting = useEffectEvent((contact: SentContact) => {
    giveUp(contact);
    leave();
  });
  useEffect(() => {
    if (!sent || arrivedId) return undefined;
    const timer = setTimeout(() => stopWaiting(sent), ARRIVAL_MS);
    return () => clearTimeout(timer);
  }, [arrivedId, sent]);

  return { save, pending: sent !== givenUp };
}
