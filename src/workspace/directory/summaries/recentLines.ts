import type { PersonThread } from '@/presentation';
import { changedKeys, type RecentLines } from './contactSummaries';

type Person = Pick<PersonThread, 'contact'> & { conversations: readonly { lineId: string }[] };

/** Gives the same map until the line of some contact's newest conversation is another. */
export function createRecentLines(): (people: readonly Person[]) => RecentLines {
  let seen: readonly Person[] | undefined;
  let lines: RecentLines = new Map();
  return (people) => {
    if (people === seen) return lines;
    seen = people;
    const next = new Map<string, string>();
    // Newest first, and each number of a contact by itself.
    for (const { contact, conversations } of people) {
      const lineId = conversations[0]?.lineId;
      if (contact && lineId && !next.has(contact.id)) next.set(contact.id, lineId);
    }
    if (changedKeys(lines, next).length > 0) lines = next;
    return lines;
  };
}
