import { useDeferredValue, useMemo, useState } from 'react';
import {
  canonicalOwnNumber,
  type ContactRecord,
  type OwnerContactReplica,
  type WorkspaceSnapshot,
} from '@/domain';
import {
  perObject,
  projectContacts,
  withPresentPreferences,
  workspaceContactsForDisplay,
} from '@/presentation';
import { shareStructure } from '@/state';
import { measureQaNativeDirectoryWork } from '@/telemetry';
import { emptyList } from '../../sync/workspaceState';

/** The ids of the service's own contacts among the sources of these people. */
export const cloudContactIdsOf = perObject((people: readonly ContactRecord[]) =>
  people.flatMap(({ sources }) =>
    sources.flatMap(({ provider, externalId }) => (provider === 'manual' ? externalId : [])),
  ),
);

/** The service's contacts and the device's as one list, in which an unchanged contact stays itself. */
export function useDisplayContacts(
  { contacts, contactLanguagePreferences = emptyList }: WorkspaceSnapshot,
  deviceContacts: readonly OwnerContactReplica[],
  sourceContacts: readonly ContactRecord[],
  cloudContactIds: Iterable<string>,
  deviceId: string,
  savedCountries: readonly string[],
): readonly OwnerContactReplica[] {
  const [keepUnchanged] = useState(createKeeper);
  const ownerContacts = useMemo(() => {
    // These show as people of the device's document, together with their other sources.
    const linked = new Set(cloudContactIds);
    return workspaceContactsForDisplay(contacts).filter(({ id }) => !linked.has(id));
  }, [cloudContactIds, contacts]);

  // As a text, since a line that changes in other ways mustn't have all contacts read again.
  const countries = savedCountries.join();
  const readNumber = useMemo(() => {
    const known = countries.split(',');
    return (text: string) => canonicalOwnNumber(text, known);
  }, [countries]);

  // Later, as the first screen shows no languages.
  const hasPreferences = contactLanguagePreferences.length > 0;
  const people = useDeferredValue(hasPreferences ? sourceContacts : emptyList, emptyList);
  const preferences = useMemo(
    () => withPresentPreferences(contactLanguagePreferences, people, deviceId, readNumber),
    [contactLanguagePreferences, deviceId, people, readNumber],
  );

  return useMemo(() => {
    const count = ownerContacts.length + deviceContacts.length;
    const projected = measureQaNativeDirectoryWork('contact-language', count, () =>
      projectContacts(ownerContacts, deviceContacts, preferences, deviceId, readNumber),
    );
    return keepUnchanged(projected);
  }, [deviceContacts, deviceId, keepUnchanged, ownerContacts, preferences, readNumber]);
}

function createKeeper() {
  let last: readonly OwnerContactReplica[] = emptyList;
  return (next: readonly OwnerContactReplica[]) => (last = shareStructure(last, next));
}
