/*
 * Gives the two lines under which a contact is listed: a name and the detail below it. The detail
 * is compared with the finished name, so both calls need the same formatter, or one number could
 * show twice in different forms.
 */
import { formatVizezNumber, type OwnerContactReplica } from '@/domain';
import { joinPresent } from '../words/phrases';

type Labelled = Pick<OwnerContactReplica, 'name'> & Partial<OwnerContactReplica>;
type NumberFormatter = (number: string) => string;

const likeANumber = /^[+\d(][\d\s()+.-]*$/;

export const UNNAMED_CONTACT = 'Unnamed contact';

export function contactDisplayName(
  contact: Labelled,
  format: NumberFormatter = formatVizezNumber,
): string {
  const name = contact.name.trim();
  // A name such as "+1 202 555 0123" is a number saved as a name and gets formatted; "3 Brothers"
  // contains letters and stays as typed.
  if (name) return likeANumber.test(name) ? format(name) : name;
  const { organization, vizezNumber, vizezNumbers = [], detail } = contact;
  const [fallback] = filled([organization, vizezNumber, ...vizezNumbers, detail]);
  return fallback ? format(fallback) : UNNAMED_CONTACT;
}

/** The line under the name. It never repeats the name, and may be empty. */
export function contactDisplayDetail(
  contact: Labelled,
  givenDetail?: string,
  format: NumberFormatter = formatVizezNumber,
): string {
  const { organization, relationship, detail, vizezNumber, vizezNumbers = [] } = contact;
  const main =
    givenDetail?.trim() ||
    joinPresent(filled([organization, relationship])) ||
    format(filled([detail, vizezNumber, vizezNumbers[0]])[0] ?? '');
  // Numbers are counted after formatting, so two spellings of one number count once.
  const numbers = new Set(filled([vizezNumber, ...vizezNumbers]).map((number) => format(number)));
  return joinPresent([
    main !== contactDisplayName(contact, format) && main,
    numbers.size > 1 && `${numbers.size} numbers`,
  ]);
}

function filled(texts: readonly (string | undefined)[]): string[] {
  return texts.map((text) => text?.trim() ?? '').filter(Boolean);
}
