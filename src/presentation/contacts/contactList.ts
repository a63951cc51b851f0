/*
 * Prepares contacts for screens. The service's records are checked and given a name, then joined
 * with the device's contacts, and each number is matched with the stored language preferences. A
 * contact that needs no change comes back as the same object, and changed copies are kept for
 * reuse. A separate step merges a partial device reading into the one before it.
 */
import {
  type ContactLanguagePreference,
  ContactVizezLabel,
  isOwnerContactReplicaRecord,
  type OwnerContactReplica,
  readerOfShared,
} from '@/domain';
import { perObject } from '../reuse/perObject';

/** The service's contacts, without those whose shape would break a screen. */
export function workspaceContactsForDisplay(records: readonly unknown[]): OwnerContactReplica[] {
  return records.filter(isWellFormed).map(withName);
}

/** A company stands in for a missing name, and then needn't be told besides. */
function withName(contact: OwnerContactReplica): OwnerContactReplica {
  return contact.name.trim() ? contact : namedAfterCompany(contact);
}

const namedAfterCompany = perObject((contact: OwnerContactReplica): OwnerContactReplica => {
  // Once the company is the name, the line below it falls through to the relationship or a number.
  const { organization, ...kept } = contact;
  return organization?.trim() ? { ...kept, name: organization.trim() } : contact;
});

function isWellFormed(record: unknown): record is OwnerContactReplica {
  if (!isOwnerContactReplicaRecord(record)) return false;
  const fields: Record<string, unknown> = record;
  const texts = [fields.vizezNumber, fields.note, fields.relationship, fields.organization];
  return (
    texts.every((text) => text === undefined || isText(text)) &&
    isAbsentOrListOf(fields.vizezNumbers, isText) &&
    isAbsentOrListOf(fields.vizezLabels, (label) => ContactVizezLabel.safeParse(label).success)
  );
}

const isText = (value: unknown) => typeof value === 'string';

function isAbsentOrListOf(value: unknown, isItem: (item: unknown) => boolean): boolean {
  return value === undefined || (Array.isArray(value) && value.every(isItem));
}

/** The service's contacts and then the device's, each with the language the assistant speaks with them. */
export function projectContacts(
  ownerContacts: readonly OwnerContactReplica[],
  deviceContacts: readonly OwnerContactReplica[],
  preferences: readonly ContactLanguagePreference[],
  deviceId: string,
  readNumber: (saved: string) => string | undefined,
): OwnerContactReplica[] {
  const contacts = [...ownerContacts, ...deviceContacts.map(withName)];
  const readShared = readerOfShared(
    contacts.flatMap(({ vizezNumber = [] }) => vizezNumber),
    readNumber,
  );
  const chosenFor = new Set(preferences.map(({ contactId }) => contactId));
  // The order of joining matters here: from ownerContacts.length on, a contact is the device's,
  // and its preference is sought under deviceId unless its scope is the owner.
  const entries = contacts.map((contact, place) => ({
    contact,
    number:
      contact.vizezNumber &&
      (chosenFor.has(contact.id) ? readNumber : readShared)(contact.vizezNumber),
    device:
      place >= ownerContacts.length && contact.assistantPreferenceScope !== 'owner' ? deviceId : '',
  }));
  // Ids are gathered in sets, so one contact listed twice under a number doesn't make it shared.
  const holders = new Map<string, Set<string>>();
  for (const { contact, number } of entries) {
    if (number) holders.set(number, (holders.get(number) ?? new Set<string>()).add(contact.id));
  }
  // Of two preferences with one key the later wins; withPresentPreferences counts on that when it
  // puts the moved ones first.
  const chosen = new Map(
    preferences.map((one) => [preferenceKey(one.contactId, one.vizezNumber, one.deviceId), one]),
  );
  return entries.map(({ contact, number, device }) => {
    if (!number) return contact;
    const preference = chosen.get(preferenceKey(contact.id, number, device));
    // The lookup can't miss, since each number that gets here was entered in holders above.
    // Sharing is tested before the preference is applied, so a shared number gets no language.
    if (holders.get(number)!.size > 1 || preference?.sharedNumber) return sharingNumber(contact);
    return preference ? speaking(contact, preference.assistantLanguage) : contact;
  });
}

/**
 * JSON keeps the three parts apart whatever characters they hold. A missing deviceId gives the
 * same key as the empty one of the service's contacts.
 */
function preferenceKey(contactId: string, number: string, deviceId = ''): string {
  return JSON.stringify([contactId, number, deviceId]);
}

const sharingNumber = perObject((contact: OwnerContactReplica): OwnerContactReplica => ({
  ...contact,
  assistantLanguageShared: true,
}));

const lastSpeaking = new WeakMap<OwnerContactReplica, OwnerContactReplica>();

function speaking(contact: OwnerContactReplica, assistantLanguage: string): OwnerContactReplica {
  const last = lastSpeaking.get(contact);
  // One copy is remembered for each contact: the same language returns it again, and another
  // language replaces it.
  if (last?.assistantLanguage === assistantLanguage) return last;
  const copy = { ...contact, assistantLanguage };
  lastSpeaking.set(contact, copy);
  return copy;
}

/** A reading of the device that did not cover every source leaves in place what it did not see. */
export function retainUnseenContacts<Contact extends { id: string }>(
  previous: readonly Contact[],
  next: readonly Contact[],
  knownIds: ReadonlySet<string>,
): Contact[] {
  const contacts = [...previous.filter(({ id }) => !knownIds.has(id)), ...next];
  // A repeated id takes the later value but keeps the earlier place: Ana and Ben followed by a
  // renamed Ana give the renamed Ana, then Ben.
  return [...new Map(contacts.map((contact) => [contact.id, contact])).values()];
}
