import {
  type ContactLanguagePreference,
  type ContactRecord,
  type ContactSource,
  googleContactSourceId,
} from '@/domain';
import { perObject } from '../reuse/perObject';

function idOfSource({ provider, accountId, externalId }: ContactSource): string {
  if (provider === 'device') return `android:${externalId}`;
  return provider === 'google' ? googleContactSourceId(accountId, externalId) : externalId;
}

const peopleById = perObject(
  (people: readonly ContactRecord[]) => new Map(people.map((person) => [person.id, person])),
);

/**
 * A person goes by the id of one source, and by another's once a Google account is connected or
 * gone. So what is stored under any of these ids is theirs.
 */
export function personIds(contactId: string, people: readonly ContactRecord[]): string[] {
  const person = peopleById(people).get(contactId);
  return [...new Set([contactId, ...(person?.sources.map(idOfSource) ?? [])])];
}

/** People by the ids that they don't go by now. The first source of a person names them. */
const peopleByOtherId = perObject((people: readonly ContactRecord[]) => {
  const found = new Map<string, ContactRecord>();
  for (const person of people) {
    for (let place = 1; place < person.sources.length; place += 1) {
      found.set(idOfSource(person.sources[place]!), person);
    }
  }
  return found;
});

/** The ids, and those that the same people go by now. */
export function withPresentIds(
  ids: readonly string[],
  people: readonly ContactRecord[],
): readonly string[] {
  if (ids.length === 0) return ids;
  const known = new Set(ids);
  const before = known.size;
  for (const id of ids) {
    const person = peopleByOtherId(people).get(id);
    if (person) known.add(person.id);
  }
  return known.size === before ? ids : [...known];
}

/** Adds those stored on this device under another id of a person, as if for their first number. */
export function withPresentPreferences(
  preferences: readonly ContactLanguagePreference[],
  people: readonly ContactRecord[],
  deviceId: string,
  readNumber: (saved: string) => string | undefined,
): readonly ContactLanguagePreference[] {
  const moved = preferences.flatMap((preference) => {
    if ((preference.deviceId ?? deviceId) !== deviceId) return [];
    const person = peopleByOtherId(people).get(preference.contactId);
    const numbers = person?.phones.map(readNumber) ?? [];
    const [vizezNumber] = numbers;
    if (!person || !vizezNumber || !numbers.includes(preference.vizezNumber)) return [];
    const isService = person.sources[0]?.provider === 'manual';
    const scope = { deviceId: isService ? undefined : deviceId };
    return { ...preference, contactId: person.id, vizezNumber, ...scope };
  });
  // The later one counts: what was chosen under the present id.
  return moved.length > 0 ? [...moved, ...preferences] : preferences;
}
