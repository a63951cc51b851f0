import { type ContactGroups, resolveContactNumbers, type OwnerContactReplica } from '@/domain';
import { clientNumbers, otherStoredGroups } from '../groups/storedGroups';

export type Caller = { id: string; numbers: readonly string[] };

export function callersOf(contacts: readonly OwnerContactReplica[], countries: readonly string[]) {
  return contacts.map((contact): Caller => ({
    id: contact.id,
    numbers: resolveContactNumbers(contact, countries),
  }));
}

/** How many people each rule is about. */
export function ruleCounts(
  callers: readonly Caller[],
  favouriteIds: readonly string[],
  groups: ContactGroups,
) {
  const favourites = new Set(favouriteIds);
  const clients = membersOf(callers, clientNumbers(groups));
  const isOther = ({ id, numbers }: Caller) =>
    numbers.length > 0 && !favourites.has(id) && !clients.ids.has(id);
  return {
    counts: {
      favourites: callers.filter(({ id }) => favourites.has(id)).length,
      clients: clients.people,
      other: callers.filter(isOther).length,
    },
    groupCounts: Object.fromEntries(
      otherStoredGroups(groups).map(({ id, numbers }) => [id, membersOf(callers, numbers).people]),
    ),
  };
}

/** A number that no contact holds counts as a person of its own. */
function membersOf(callers: readonly Caller[], listed: readonly string[]) {
  const onList = new Set(listed);
  const members = callers.filter(({ numbers }) => numbers.some((number) => onList.has(number)));
  const held = new Set(members.flatMap(({ numbers }) => numbers));
  return {
    ids: new Set(members.map(({ id }) => id)),
    people: members.length + listed.filter((number) => !held.has(number)).length,
  };
}
