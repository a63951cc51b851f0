/*
 * Helps fill in the recipient of an invitation: it judges whether the text could be one, brings
 * numbers into international form and suggests matching contacts. Suggestions match by number or
 * by name, never by both at once.
 */
import { canonicalVizezNumber, formatVizezNumber, type OwnerContactReplica } from '@/domain';
import {
  digitsOf,
  foldSearchText,
  holdsNumber,
  numberQuery,
  type SavedNames,
  searchDigits,
} from '@/presentation';

export const inviteFootnote =
  'They need a Zandle account with this verified number or email. Joining never shares their Personal calls, texts or contacts.';

export type InviteSuggestion = { key: string; name: string; number: string; recipient: string };

const hasLetter = (text: string) => /[a-z]/i.test(text);

/** Whether it is worth asking the service, which alone knows whose number or address this is. */
export function plausibleRecipient(typed: string): boolean {
  const text = typed.trim();
  if (text.includes('@')) return /^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(text);
  return !hasLetter(text) && digitsOf(text).length >= 7;
}

/** Accounts are known by international numbers, and people type and save national ones. */
export function recipientToInvite(typed: string, countries: readonly string[]): string {
  const text = typed.trim();
  // Text that yields no canonical number, such as an email address, goes on merely trimmed.
  return canonicalVizezNumber(text, countries) ?? text;
}

function numbersOf({ vizezNumber, vizezNumbers }: OwnerContactReplica): readonly string[] {
  // A list with entries wins over the single number; an empty list falls back to it.
  if (vizezNumbers?.length) return vizezNumbers;
  return vizezNumber ? [vizezNumber] : [];
}

/** Each number of a person once, in however many address books it stands. */
export function inviteSuggestions(
  contacts: readonly OwnerContactReplica[],
  names: Pick<SavedNames, 'entryOf' | 'numberOf'>,
  typed: string,
  limit = 3,
): InviteSuggestion[] {
  const text = typed.trim();
  const query = foldSearchText(text);
  if (query.length < 2 || query.includes('@')) return [];
  // Once the field holds exactly a contact's number, as after choosing one, there is nothing left
  // to suggest.
  if (contacts.some((contact) => numbersOf(contact).includes(text))) return [];
  const number = numberQuery(text);
  // From three digits on, only numbers are searched and names are passed over.
  const byNumber = number.digits.length >= 3;
  const found: InviteSuggestion[] = [];
  for (const contact of contacts) {
    if (!byNumber && !nameBegins(foldSearchText(contact.name), query)) continue;
    for (const recipient of numbersOf(contact)) {
      if (byNumber && !holdsNumber(searchDigits(recipient), number)) continue;
      const { id, name } = names.entryOf(contact);
      // Built from the person and the number in common form, so two spellings of one number count
      // once. The first spelling found is kept.
      const key = `${id}:${names.numberOf(recipient)}`;
      if (found.some((one) => one.key === key)) continue;
      found.push({ key, name, number: formatVizezNumber(recipient), recipient });
      if (found.length === limit) return found;
    }
  }
  return found;
}

/**
 * "an" finds "anna lee" and "lee anna" but not "joanna". The whole name is tried first so that a
 * query with a space, like "anna l", can match.
 */
const nameBegins = (name: string, query: string) =>
  name.startsWith(query) || name.split(/\s+/).some((word) => word.startsWith(query));
