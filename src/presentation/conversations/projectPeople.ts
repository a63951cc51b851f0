import type { OwnerContactReplica } from '@/domain';
import { shallowEqual } from '@/state';
import type { LineInCountry } from '../contacts/savedCountries';
import { nobodySaved, type SavedNames } from '../contacts/savedNames';
import { linesById } from '../lines/linesById';
import { createGrouping, type Grouping } from '../reuse/grouping';
import { createOrderedList } from '../reuse/orderedList';
import { sameItems } from '../reuse/sameItems';
import { type ConversationEvent, latestEventAt, type ProjectedConversation } from './conversation';

/**
 * A contact's first number, another number of theirs, or a number that is not one person's, with its
 * conversations on every line.
 */
export type PersonThread = {
  key: string;
  name: string;
  contact?: OwnerContactReplica;
  /** Tells this from the other numbers of the contact, and from other people of that name. */
  numberLabel?: string;
  numbers: readonly string[];
  /** Newest first. */
  conversations: readonly ProjectedConversation[];
  latest?: ConversationEvent;
  latestAt: number;
  /** How many of the conversations are unread. */
  unread: number;
};

export type Person = Pick<PersonThread, 'key' | 'contact' | 'numberLabel'>;

type Line = LineInCountry & { id: string };
type UnreadTest = (conversation: ProjectedConversation) => boolean;

export function personWith(names: SavedNames, number: string, line?: LineInCountry): Person {
  const { contact, numberLabel, isFurther } = names.of(number, line) ?? {};
  const isFirst = contact && !isFurther;
  return { key: isFirst ? `contact:${contact.id}` : `number:${number}`, contact, numberLabel };
}

/** The conversations by person, for one list of contacts and one of lines. */
type Directory = Grouping<ProjectedConversation> & {
  names: SavedNames;
  lines: readonly Line[];
  personOf(conversation: ProjectedConversation): Person;
};

function createDirectory(names: SavedNames, lines: Directory['lines']): Directory {
  const byId = linesById(lines);
  const personOf: Directory['personOf'] = ({ number, lineId }) =>
    personWith(names, number, byId.get(lineId));
  const grouping = createGrouping<ProjectedConversation>((one) => personOf(one).key);
  return { ...grouping, names, lines, personOf };
}

/**
 * Makes a projection that follows changing conversations, as `createConversationProjector` follows
 * records: a person who did not change stays the same object. Its arguments are told by identity.
 */
export function createPeopleProjector() {
  let directory = createDirectory(nobodySaved, []);
  let given: readonly ProjectedConversation[] = [];
  let lastUnreadTest: UnreadTest | undefined;
  const placeOf = ({ key }: PersonThread) => given.indexOf(directory.itemsOf(key)[0]!);
  const people = createOrderedList<PersonThread>(
    (one, other) => other.latestAt - one.latestAt || placeOf(one) - placeOf(other),
  );

  return (
    conversations: readonly ProjectedConversation[],
    names: SavedNames,
    lines: readonly Line[],
    isUnread: UnreadTest,
  ): readonly PersonThread[] => {
    let doubted: readonly PersonThread[] = [];
    if (names !== directory.names || lines !== directory.lines) {
      directory = createDirectory(names, lines);
      doubted = people.values();
    } else if (isUnread !== lastUnreadTest) {
      doubted = people.values().filter((one) => one.unread !== count(one.conversations, isUnread));
    }
    given = conversations;
    lastUnreadTest = isUnread;
    const changed = [...directory.update(conversations), ...doubted.map(({ key }) => key)];
    people.renew(changed, (key, previous) => {
      const own = directory.itemsOf(key);
      return own[0] && buildPerson(directory.personOf(own[0]), own, isUnread, previous);
    });
    return people.values();
  };
}

/** Projects everyone once, newest first. */
export const projectPeople: ReturnType<typeof createPeopleProjector> = (...sources) =>
  createPeopleProjector()(...sources);

function buildPerson(
  { key, contact, numberLabel }: Person,
  own: readonly ProjectedConversation[],
  isUnread: UnreadTest,
  previous: PersonThread | undefined,
): PersonThread {
  const conversations = own.toSorted((a, b) => (latestEventAt(b) ?? 0) - (latestEventAt(a) ?? 0));
  const unread = count(conversations, isUnread);
  if (
    previous?.unread === unread &&
    previous.numberLabel === numberLabel &&
    shallowEqual(previous.contact, contact) &&
    sameItems(previous.conversations, conversations)
  ) {
    return previous;
  }
  const newest = conversations[0]!;
  const latest = newest.messages.at(-1);
  return {
    key,
    name: contact?.name || newest.name,
    contact,
    ...(numberLabel && { numberLabel }),
    numbers: [...new Set(conversations.map(({ number }) => number))],
    conversations,
    latest,
    latestAt: latest?.createdAt ?? 0,
    unread,
  };
}

function count(conversations: readonly ProjectedConversation[], isUnread: UnreadTest): number {
  return conversations.filter((conversation) => isUnread(conversation)).length;
}
