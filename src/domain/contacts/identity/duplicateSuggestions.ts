import { readWholeNumber } from '../../base/phoneNumbers';
import type { ContactRecord, ContactSource } from '../contactRecord';
import { isInternationalNumber, resolveContactNumber } from '../numberResolution';
import { readerOfShared } from '../sharedNumbers';
import { contactEmailKey } from './contactEmailKey';

/** What two contacts may share, the best reason to take them for one person first. */
const reasons = ['same_external_identity', 'same_vizez', 'same_email'] as const;
type Reason = (typeof reasons)[number];

/** Two contacts that look like the same person. */
export interface ContactDuplicateSuggestion {
  /** The one that stands first in the list of contacts first. */
  contactIds: [string, string];
  reason: Reason;
  matchedValue: string;
  sources: ContactSource[];
  requiresReview: true;
}

/** The contacts that share a value, each with the place of the value in its own list. */
interface MatchGroup {
  reason: Reason;
  value: string;
  holders: { contact: ContactRecord; place: number; rank: number }[];
}

/**
 * Suggests every two contacts of one owner that share anything, once: with the best reason, and for
 * it with the value that the first of the two lists first.
 */
export function suggestContactDuplicates(
  contacts: readonly ContactRecord[],
): ContactDuplicateSuggestion[] {
  const best = new Map<number, { suggestion: ContactDuplicateSuggestion; rank: number }>();
  for (const { reason, value, holders } of matchGroups(contacts)) {
    for (const [index, { contact: left, place, rank }] of holders.entries()) {
      for (const { contact: right, place: rightPlace } of holders.slice(index + 1)) {
        const pair = place * contacts.length + rightPlace;
        const known = best.get(pair);
        if (left.id === right.id || (known && !isBetter(reason, rank, known))) continue;
        const suggestion: ContactDuplicateSuggestion = {
          contactIds: [left.id, right.id],
          reason,
          matchedValue: value,
          sources: [...left.sources, ...right.sources],
          requiresReview: true,
        };
        best.set(pair, { suggestion, rank });
      }
    }
  }
  return [...best].sort(([a], [b]) => a - b).map(([, { suggestion }]) => suggestion);
}

function isBetter(
  reason: Reason,
  rank: number,
  known: { suggestion: ContactDuplicateSuggestion; rank: number },
): boolean {
  const gain = reasons.indexOf(known.suggestion.reason) - reasons.indexOf(reason);
  return gain > 0 || (gain === 0 && rank < known.rank);
}

function matchGroups(contacts: readonly ContactRecord[]): Iterable<MatchGroup> {
  const groups = new Map<string, MatchGroup>();
  const sharedPhoneKey = readerOfShared(
    contacts.flatMap(({ phones }) => phones),
    phoneKey,
  );
  contacts.forEach((contact, place) => {
    const { ownerId, sources, phones, emails } = contact;
    const identities = sources.map((source) => [
      source.provider,
      source.accountId,
      source.externalId,
    ]);
    const join = (reason: Reason, rank: number, parts: string[]) => {
      const key = JSON.stringify([ownerId, reason, ...parts]);
      const group = groups.get(key) ?? { reason, value: parts.join(':'), holders: [] };
      groups.set(key, group);
      // A contact that holds the value twice joins with the first.
      if (group.holders.at(-1)?.place !== place) group.holders.push({ contact, place, rank });
    };
    identities.forEach((parts, rank) => join('same_external_identity', rank, parts));
    phones.map(sharedPhoneKey).forEach((key, rank) => key && join('same_vizez', rank, [key]));
    emails.map(contactEmailKey).forEach((key, rank) => key && join('same_email', rank, [key]));
  });
  return groups.values();
}

/** As people share an office, an extension doesn't tell two contacts apart here. */
function phoneKey(phone: string): string | undefined {
  if (!isInternationalNumber(phone)) return undefined;
  // Nearly every number has been read for the list already. That reading refuses extensions.
  const plain = resolveContactNumber(phone);
  if (plain) return plain;
  const number = readWholeNumber(phone);
  return number?.isValid() ? number.number : undefined;
}
