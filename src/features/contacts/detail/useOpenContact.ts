import { useMemo, useState } from 'react';
import type { OwnerContactReplica } from '@/domain';
import { personIds, withPresentIds } from '@/presentation';
import { shallowEqual } from '@/state';
import { useVizezState } from '@/workspace';

/**
 * The contact that was opened under an id. The same person goes by another one when an address book
 * that has them too comes or goes meanwhile.
 */
export function useOpenContact(id: string): OwnerContactReplica | undefined {
  const contacts = useVizezState((vizez) => vizez.contacts);
  const people = useVizezState((vizez) => vizez.sourceContacts);
  // All of the person's ids, the one they went by last before the others.
  const [ids, setIds] = useState<readonly string[]>([id]);
  const contact = useMemo(() => {
    const present = withPresentIds(ids, people);
    const held = contacts.filter((one) => present.includes(one.id));
    return held.find((one) => one.id === ids[0]) ?? held[0];
  }, [contacts, ids, people]);
  const known = contact ? personIds(contact.id, people) : ids;
  if (!shallowEqual(known, ids)) setIds(known);
  return contact;
}
