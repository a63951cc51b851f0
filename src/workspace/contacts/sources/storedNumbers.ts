import {
  isInternationalNumber,
  readerOfShared,
  resolveContactNumbers,
  type ContactSourceDocument,
} from '@/domain';
import type { NativeContact } from '@/native';

/**
 * People are matched by international numbers alone, and address books are full of national ones. So
 * a number that somebody else in the document may have too is stored in its international form. All
 * others stay as they were written: to read every number would take the phone seconds.
 */
export function numbersToStore(
  contacts: readonly Pick<NativeContact, 'vizezNumbers'>[],
  { identity }: Pick<ContactSourceDocument, 'identity'>,
  countries: readonly string[],
): (text: string) => string {
  const elsewhere = identity.sources.filter(
    ({ reference, availability }) => reference._tag !== 'Device' && availability === 'active',
  );
  const texts = [
    ...contacts.flatMap(({ vizezNumbers }) => vizezNumbers),
    ...elsewhere.flatMap(({ data }) => data.phones),
  ];
  return nationalReader(texts, countries);
}

/** Whether somebody whom the device has with a national number has come from elsewhere since. */
export function hasNumbersToStoreAnew(
  { identity }: Pick<ContactSourceDocument, 'identity'>,
  countries: readonly string[],
): boolean {
  const active = identity.sources.filter(({ availability }) => availability === 'active');
  const stored = nationalReader(
    active.flatMap(({ data }) => data.phones),
    countries,
  );
  return active.some(
    ({ reference, data }) =>
      reference._tag === 'Device' && data.phones.some((text) => stored(text) !== text),
  );
}

function nationalReader(texts: readonly string[], countries: readonly string[]) {
  const read = readerOfShared(
    texts,
    (text) => resolveContactNumbers({ vizezNumber: text }, countries)[0],
  );
  return (text: string) => (isInternationalNumber(text) ? text : (read(text) ?? text));
}
