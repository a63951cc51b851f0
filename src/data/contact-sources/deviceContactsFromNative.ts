/*
 * Turns projected people into the contact records that are saved and shown. Optional fields are
 * left out when they have nothing to say, so a record has no keys set to undefined.
 */
import type { ContactVizezLabel, OwnerContactReplica } from '@/domain';

/** One person, with what all their sources say of them. */
export type ProjectedContact = {
  id: string;
  displayName: string;
  vizezNumbers: readonly string[];
  emailAddresses: readonly string[];
  source: { accountLabel: string };
  books: readonly string[];
  /**
   * False is passed on and only undefined is left out, so "no device source" stays distinct from
   * "not known".
   */
  hasDeviceSource?: boolean;
  assistantPreferenceScope?: 'owner' | 'device';
  vizezLabels?: readonly ContactVizezLabel[];
  note?: string;
  organization?: string;
  relationship?: string;
};

export function deviceContactsFromNative(
  contacts: readonly ProjectedContact[],
): OwnerContactReplica[] {
  return contacts.map((contact) => {
    const { vizezNumbers, hasDeviceSource, assistantPreferenceScope, note, organization } = contact;
    const [vizezNumber] = vizezNumbers;
    // A label counts only if its number is among the contact's own and its text is not blank.
    // Copying the two fields drops whatever else a label carries.
    const vizezLabels = (contact.vizezLabels ?? [])
      .filter(({ number, label }) => vizezNumbers.includes(number) && label.trim() !== '')
      .map(({ number, label }) => ({ number, label }));
    return {
      id: contact.id,
      name: contact.displayName,
      detail: vizezNumber ?? contact.emailAddresses[0] ?? '',
      ...(vizezNumber && { vizezNumber, vizezNumbers: [...vizezNumbers] }),
      source: contact.source.accountLabel,
      ...(contact.books.length > 1 && { books: contact.books }),
      ...(hasDeviceSource !== undefined && { hasDeviceSource }),
      ...(assistantPreferenceScope && { assistantPreferenceScope }),
      ...(note && { note }),
      ...(organization && { organization }),
      ...(contact.relationship && { relationship: contact.relationship }),
      ...(vizezLabels.length > 0 && { vizezLabels }),
    };
  });
}
