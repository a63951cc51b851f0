/*
 * Finds pairs of contacts that may be one person and drops those already answered for. The search
 * depends on the source contacts alone, so a new name, projection or review only repeats the
 * cheaper filtering and wording. The pairs come from a deferred list and may trail the names
 * beside them for a moment.
 */
import { useDeferredValue, useMemo } from 'react';
import { useReviewedMatches, type ContactSourceProjection } from '@/data';
import {
  suggestContactDuplicates,
  type ContactDuplicateSuggestion,
  type ContactRecord,
  type OwnerContactReplica,
} from '@/domain';
import { emptyList } from '../../sync/workspaceState';

/** Two contacts that may be one person, and that the owner hasn't answered for yet. */
export type ContactDuplicate = {
  id: string;
  names: string;
  /** For people to read. */
  reason: string;
  kind: ContactDuplicateSuggestion['reason'];
} & Pick<ContactDuplicateSuggestion, 'contactIds' | 'matchedValue'>;

const reasonWords: Record<ContactDuplicate['kind'], string> = {
  same_external_identity: 'same external identity',
  same_vizez: 'same phone',
  same_email: 'same email',
};

export function useDuplicates(
  sourceContacts: readonly ContactRecord[],
  contacts: readonly OwnerContactReplica[],
  projection: ContactSourceProjection | null,
  workspaceIdentity: string,
): readonly ContactDuplicate[] {
  const reviewed = useReviewedMatches(workspaceIdentity);
  // Later, as the first screen shows none of them.
  const people = useDeferredValue(sourceContacts, emptyList);
  const suggestions = useMemo(() => suggestContactDuplicates(people), [people]);
  return useMemo(
    () => openDuplicates(suggestions, contacts, projection, reviewed),
    [contacts, projection, reviewed, suggestions],
  );
}

/** Between people of the document a separation is the answer; other pairs are only marked as reviewed. */
function openDuplicates(
  suggestions: readonly ContactDuplicateSuggestion[],
  contacts: readonly OwnerContactReplica[],
  projection: Pick<ContactSourceProjection, 'nativeContactIds' | 'blockedReviews'> | null,
  reviewed: ReadonlySet<string>,
): readonly ContactDuplicate[] {
  if (suggestions.length === 0) return emptyList;
  const names = new Map(contacts.map(({ id, name }) => [id, name]));
  // Empty without a projection, so each pair is then judged by `reviewed` alone.
  const people = new Set(projection?.nativeContactIds);
  // Looks one way only: with `left` holding y and `right` holding x, `separates(x, y)` finds
  // nothing and `separates(y, x)` does. The caller therefore asks both ways.
  const separates = (a: string, b: string) =>
    projection?.blockedReviews.some(({ left, right }) => left.includes(a) && right.includes(b));

  return suggestions.flatMap(({ contactIds, reason, matchedValue }) => {
    const [a, b] = contactIds;
    // The order counts: a review kept as `a:b` doesn't answer for `b:a`.
    const id = `${a}:${b}`;
    const isAnswered =
      people.has(a) && people.has(b) ? separates(a, b) || separates(b, a) : reviewed.has(id);
    if (isAnswered) return [];
    // A contact that isn't in the list goes by its id, so the pair still shows.
    return {
      id,
      names: `${names.get(a) ?? a} and ${names.get(b) ?? b}`,
      reason: `${reasonWords[reason]}: ${matchedValue}`,
      contactIds,
      kind: reason,
      matchedValue,
    };
  });
}
