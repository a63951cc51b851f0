import { useMemo } from 'react';
import type { WorkspaceContact } from '@/domain';
import { contactDisplayDetail, contactDisplayName } from '@/presentation';
import { useDirectoryRows } from '@/workspace';
import { ContactPersonRow } from './ContactPersonRow';

type Props = { contacts: readonly WorkspaceContact[]; onOpen: (contact: WorkspaceContact) => void };

export function ContactsRows({ contacts, onOpen }: Props) {
  const { rows } = useDirectoryRows();
  const byId = useMemo(() => new Map(rows.map((row) => [row.id, row])), [rows]);
  return contacts.map((contact, index) => (
    <ContactPersonRow
      key={contact.id}
      row={byId.get(contact.id) ?? plainRow(contact)}
      index={index}
      onOpen={() => onOpen(contact)}
    />
  ));
}

const plainRow = (contact: WorkspaceContact) => ({
  name: contactDisplayName(contact),
  detail: contactDisplayDetail(contact),
  favorite: false,
});
