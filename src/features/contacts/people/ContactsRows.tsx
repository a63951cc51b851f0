// No screen places this.

import { useMemo } from 'react';
import type { OwnerContactReplica } from '@/domain';
import { contactDisplayDetail, contactDisplayName } from '@/presentation';
import { useDirectoryRows } from '@/workspace';
import { ContactPersonRow } from './ContactPersonRow';

type Props = {
  contacts: readonly OwnerContactReplica[];
  onOpen: (contact: OwnerContactReplica) => void;
};

export function ContactsRows({ contacts, onOpen }: Props) {
  const { rows } = useDirectoryRows();
  // Indexed by id so that each contact is looked up directly, and rebuilt only when the
  // directory's rows change.
  const byId = useMemo(() => new Map(rows.map((row) => [row.id, row])), [rows]);
  // Order and number of rows follow the contacts passed in. The directory only supplies what a row
  // says.
  return contacts.map((contact, index) => (
    <ContactPersonRow
      key={contact.id}
      row={byId.get(contact.id) ?? plainRow(contact)}
      index={index}
      onOpen={() => onOpen(contact)}
    />
  ));
}

/**
 * Used for a contact that the directory has no row for, so it never shows a favorite or a badge.
 */
const plainRow = (contact: OwnerContactReplica) => ({
  name: contactDisplayName(contact),
  detail: contactDisplayDetail(contact),
  favorite: false,
});
