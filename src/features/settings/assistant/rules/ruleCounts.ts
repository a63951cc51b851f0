import {
  type ContactGroups,
  everyContactNumber,
  resolveContactNumbers,
  type OwnerContactReplica,
} from '@/domain';
import { type SavedNames, withoutOffices } from '@/presentation';
import { clientNumbers, otherStoredGroups } from '../groups/storedGroups';

/** A person, with the ids of all entries that are this one. */
export type Caller = {
  ids: readonly string[];
  numbers: readonly string[];
  /** Their office's too, which a group from before may hold beside their own. */
  everyNumber: readonly string[];
};

export function callersOf(
  contacts: readonly OwnerContactReplica[],
  names: SavedNames,
  countries: readonly string[],
): Caller[] {
  const callers = new Map<OwnerContactReplica, Record<keyof Caller, string[]>>();
  for (const contact of contacts) {
    const entry = names.entryOf(contact);
    const caller = callers.get(entry) ?? { ids: [], numbers: [], everyNumber: [] };
    caller.ids.push(contact.id);
    const saved = withoutOffices(contact, names);
    caller.numbers.push(...resolveContactNumbers(saved, countries));
    caller.everyNumber.push(...everyContactNumber(saved, countries));
    callers.set(entry, caller);
  }
  return [...callers.values()];
}

/** How many people each rule is about. */
export function ruleCounts(
  callers: readonly Caller[],
  favouriteIds: readonly string[],
  groups: ContactGroups,
) {
  const favourites = new Set(favouriteIds);
  const clients = membersOf(callers, clientNumbers(groups));
  const isFavourite = ({ ids }: Caller) => ids.some((id) => favourites.has(id));
  const isOther = (caller: Caller) =>
    caller.numbers.length > 0 && !isFavourite(caller) && !clients.members.has(caller);
  return {
    counts: {
      favourites: callers.filter(isFavourite).length,
      clients: clients.people,
      other: callers.filter(isOther).length,
    },
    groupCounts: Object.fromEntries(
      otherStoredGroups(groups).map(({ id, numbers }) => [id, membersOf(callers, numbers).people]),
    ),
  };
}

/** A number that no contact holds counts as a person of its own. */
export function membersOf(callers: readonly Caller[], listed: readonly string[]) {
  const onList = new Set(listed);
  const members = callers.filter(({ numbers }) => numbers.some((number) => onList.has(number)));
  const held = new Set(members.flatMap(({ everyNumber }) => everyNumber));
  return {
    members: new Set(members),
    people: members.length + listed.filter((number) => !held.has(number)).length,
  };
}
