import { canonicalOwnNumber, isInternationalNumber } from '../../numberResolution';
import { readerOfShared } from '../../sharedNumbers';
import type { ContactIdentitySourceRecord } from '../records/identityState';
import type { ContactSourceDocument } from './contactSourceDocument';
import { type ChangeIdentity, ingestRecords } from './identityCommands';

type Data = ContactIdentitySourceRecord['data'];

/** Gives a contact's data with the numbers as they are stored; the same object where all are. */
export type WriteNumbers = (data: Data) => Data;

/**
 * People are matched by international numbers alone, and address books are full of national ones. So
 * a number that somebody else among these may have too is stored in its international form. All
 * others stay as they were written: to read every number would take the phone seconds.
 */
export function numberWriter(among: readonly Data[], countries: readonly string[]): WriteNumbers {
  const read = readerOfShared(
    among.flatMap(({ phones }) => phones),
    (text) => canonicalOwnNumber(text, countries),
  );
  const written = (text: string) => (isInternationalNumber(text) ? text : (read(text) ?? text));

  return (data) => {
    const { phones, vizezLabels } = data;
    if (phones.every((text) => written(text) === text)) return data;
    const labels = vizezLabels?.map((one) => ({ ...one, number: written(one.number) }));
    return { ...data, phones: phones.map(written), ...(labels && { vizezLabels: labels }) };
  };
}

export function withWrittenNumbers(
  document: ContactSourceDocument,
  write: WriteNumbers,
  change: ChangeIdentity,
): ContactSourceDocument {
  const changed = document.identity.sources.flatMap((source) => {
    const data = source.availability === 'active' ? write(source.data) : source.data;
    return data === source.data ? [] : [{ ...source, data, revision: source.revision + 1 }];
  });
  if (changed.length === 0) return document;
  return { ...document, identity: ingestRecords(document.identity, changed, change) };
}
