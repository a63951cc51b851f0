/*
 * Turns groups of contact sources, one group for each person, into a contact, a record and a link
 * back to the sources. The ids of a group are looked up among the usable sources and sorted by
 * precedence. The first source then gives the id, the names and the owner, while phones, emails
 * and labels are gathered from all of them. The three results share one id, so they can be matched
 * up later. Everything is worked out from the arguments, and no state is kept between calls.
 */
import type { ContactIdentitySourceRecord, ContactRecord, ContactSource } from '@/domain';
import type { ProjectedContact } from './deviceContactsFromNative';

type Source = ContactIdentitySourceRecord;

export type LinkedSource = { id: string; name: string; label: string };

/** The sources that one contact is made of, the one that names it first. */
export type ContactSourceLink = { contactId: string; sources: LinkedSource[] };

type ProjectedPerson = {
  contact: ProjectedContact;
  record: ContactRecord;
  link: ContactSourceLink;
};

/**
 * The lowest rank leads, so a Manual source names the person before a Google one, and that before
 * a Device one.
 */
const ranks = { Manual: 0, Google: 1, Device: 2 };

/** The id under which the app knows the contact of a source. */
export function nativeId({ id, reference }: Source): string {
  if (reference._tag === 'Manual') return reference.contactId;
  if (reference._tag === 'Google') return id;
  // Android ids leave the account out: record 7 gives "android:7", while platform p with account a
  // gives "p:a:7".
  const { platform, accountId, recordId } = reference;
  return platform === 'android' ? `android:${recordId}` : `${platform}:${accountId}:${recordId}`;
}

/** Makes one contact of each person who has a source that may be used. */
export function projectPeopleSources(
  people: readonly { sourceIds: readonly string[] }[],
  usable: ReadonlyMap<string, Source>,
  labels: ReadonlyMap<string, string>,
): ProjectedPerson[] {
  const labelOf = ({ id }: Source) => labels.get(id) ?? 'Device contacts';
  return people.flatMap(({ sourceIds }) => {
    // An id without a usable source drops out: of a and b with only b usable, b alone makes the
    // contact. A person with none left gives no contact at all.
    const members = sourceIds.flatMap((id) => usable.get(id) ?? []).toSorted(byPrecedence);
    const [primary] = members;
    return primary ? projectPerson(primary, members, labelOf) : [];
  });
}

/**
 * Manual against Device is 0 - 2 = -2, so Manual goes first. Equal ranks give 0, which is falsy,
 * and the ids decide, so the leading source doesn't hang on the order in which the ids came.
 */
function byPrecedence(a: Source, b: Source): number {
  return (
    ranks[a.reference._tag] - ranks[b.reference._tag] || nativeId(a).localeCompare(nativeId(b))
  );
}

function projectPerson(
  primary: Source,
  members: readonly Source[],
  labelOf: (source: Source) => string,
): ProjectedPerson {
  const id = nativeId(primary);
  const { displayName, organization, relationship } = primary.data;
  // A Set keeps the first of equal values in order, so the leading source's phones stay in front.
  const phones = [...new Set(members.flatMap(({ data }) => data.phones))];
  const emails = [...new Set(members.flatMap(({ data }) => data.emails))];
  const vizezLabels = members.flatMap(({ data }) => data.vizezLabels ?? []);
  // Only a Manual source can give the note; the notes of other sources don't reach the contact.
  const noted = members.find(({ reference, data }) => reference._tag === 'Manual' && data.note);
  return {
    contact: {
      id,
      displayName,
      hasDeviceSource: members.some(({ reference }) => reference._tag === 'Device'),
      assistantPreferenceScope: primary.reference._tag === 'Manual' ? 'owner' : 'device',
      vizezNumbers: phones,
      emailAddresses: emails,
      vizezLabels,
      note: noted?.data.note,
      organization,
      relationship,
      source: { accountLabel: labelOf(primary) },
      books: [...new Set(members.map(labelOf))],
    },
    record: {
      id,
      ownerId: primary.ownerId,
      displayName,
      phones,
      emails,
      ...(vizezLabels.length > 0 && { vizezLabels }),
      sources: members.map(contactSourceOf),
    },
    link: {
      contactId: id,
      sources: members.map((member) => ({
        id: member.id,
        name: member.data.displayName,
        label: labelOf(member),
      })),
    },
  };
}

/**
 * The time a source was created is passed on as its update time. What counts as the account
 * differs: the connection for Google, the owner for Manual.
 */
function contactSourceOf({ reference, ownerId, createdAt: updatedAt }: Source): ContactSource {
  switch (reference._tag) {
    case 'Device': {
      const { accountId, recordId } = reference;
      return { provider: 'device', accountId, externalId: recordId, updatedAt };
    }
    case 'Google': {
      const { connectionId, contactId } = reference;
      return { provider: 'google', accountId: connectionId, externalId: contactId, updatedAt };
    }
    case 'Manual':
      return { provider: 'manual', accountId: ownerId, externalId: reference.contactId, updatedAt };
  }
}
