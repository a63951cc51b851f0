/*
 * Takes a contact typed in the app from its raw form to the record on the account's phone and back
 * to the shape that the workspace shows. The route checks the form, resolves the number, saves the
 * record and answers with its replica. Saving and converting are exported separately, so other
 * code can use either without the route.
 */
import { randomUUID } from 'node:crypto';
import { z } from 'zod';
import { presentFields } from '@/domain/base/presentFields';
import { textLimit } from '@/domain/base/textLimit';
import { refused } from '@/domain/calls/liveError';
import type { ContactRecord } from '@/domain/contacts/contactRecord';
import { resolveContactNumbers } from '@/domain/contacts/numberResolution';
import type { OwnerContactReplica } from '@/domain/sync';
import { accept } from '../../accept';
import type { Account } from '../../account';
import { post } from '../../endpoint';
import { phoneOf } from '../../phone';

export type ContactDetails = Pick<ContactRecord, 'id' | 'displayName' | 'phones'> &
  Partial<ContactRecord>;

/** Keeps a contact that the owner added in the app. */
export function saveContact(account: Account, details: ContactDetails, updatedAt: number) {
  const { id: accountId } = account;
  // The details are spread last, so emails or sources given by the caller replace these defaults.
  const contact: ContactRecord = {
    ownerId: accountId,
    emails: [],
    sources: [{ provider: 'manual', accountId, externalId: details.id, updatedAt }],
    ...details,
  };
  // The map is keyed by id, so saving under an id that exists replaces that contact.
  phoneOf(account).contacts.set(contact.id, contact);
  return contact;
}

/** A contact as the workspace carries it. */
export function contactReplica(contact: ContactRecord): OwnerContactReplica {
  const { id, displayName, phones, emails } = contact;
  return {
    id,
    name: displayName,
    detail: phones[0] ?? emails[0] ?? '',
    source: 'Added in Zandle',
    ...(phones.length > 0 && { vizezNumber: phones[0] }),
    // The app takes a contact with a list of numbers for one of the device, unless it is told.
    ...(phones.length > 1 && { vizezNumbers: phones, hasDeviceSource: false }),
    ...presentFields(contact, ['vizezLabels', 'organization', 'relationship', 'note']),
  };
}

/**
 * The name is trimmed before its length is checked, so a name of spaces is refused.
 */
const NewContact = z.object({
  name: z.string().trim().min(1).check(textLimit(200)),
  number: z.string(),
  note: z.string().trim().check(textLimit(2000)).optional(),
});

export const savedContactEndpoints = [
  post('/v1/contacts', ({ account, body }) => {
    const { name, number, note } = accept(NewContact, body, 'Enter a name and a phone number.');
    // The countries of the account's own lines let a number be typed without its country code:
    // with a US line, "202 555 0101" becomes "+12025550101".
    const countries = [...phoneOf(account).lines.values()].map(({ country }) => country);
    const phones = [...resolveContactNumbers({ vizezNumber: number }, countries)];
    if (phones.length === 0) {
      throw refused(400, 'Enter a complete phone number with its + country code.');
    }
    // A note that is empty after trimming is left out rather than stored as an empty string.
    const details = { id: randomUUID(), displayName: name, phones, ...(note && { note }) };
    return contactReplica(saveContact(account, details, Date.now()));
  }),
];
