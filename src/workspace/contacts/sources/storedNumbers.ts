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
  const read = readerOfShared(
    texts,
    (text) => resolveContactNumbers({ vizezNumber: text }, countries)[0],
  );
  return (text) => (isInternationalNumber(text) ? text : (read(text) ?? text));
}
