import type { ContactGroup, ContactGroups } from '@/domain';

/** The group that new accounts are given has another id, and is found by its name. */
export function clientsGroup({ groups }: ContactGroups): ContactGroup | undefined {
  return (
    groups.find(({ id }) => id === 'clients') ??
    groups.find(({ name }) => name.trim().toLowerCase() === 'clients')
  );
}

export function clientNumbers(document: ContactGroups): readonly string[] {
  return clientsGroup(document)?.numbers ?? [];
}

export function otherStoredGroups(document: ContactGroups): ContactGroup[] {
  const clients = clientsGroup(document);
  return document.groups.filter((group) => group !== clients && group.numbers.length > 0);
}

/** The groups whose calls the assistant answers while the owner is busy or away. */
export function awayGroups(document: ContactGroups): ContactGroup[] {
  const clients = clientsGroup(document);
  const listed = [...(clients ? [clients] : []), ...otherStoredGroups(document)];
  return listed.filter(({ rule }) => rule.incoming !== 'blocked');
}
