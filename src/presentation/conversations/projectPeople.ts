import type { OwnerContactReplica } from '@/domain';
import { shallowEqual } from '@/state';
import { createConversationContactLookup, type LineInCountry } from '../contacts/contactIndex';
import { linesById } from '../lines/linesById';
import { createGrouping, type Grouping } from '../reuse/grouping';
import { createOrderedList } from '../reuse/orderedList';
import { sameItems } from '../reuse/sameItems';
import { type ConversationEvent, latestEventAt, type ProjectedConversation } from './conversation';

/** A contact, or a number that is nobody's, with its conversations on every line. */
export type PersonThread = {
  key: string;
  name: string;
  contact?: OwnerContactReplica;
  numbers: readonly string[];
  /** Newest first. */
  conversations: readonly ProjectedConversation[];
  latest?: ConversationEvent;
  latestAt: number;
  /** How many of the conversations are unread. */
  unread: number;
};

export type Person = Pick<PersonThread, 'key' | 'contact'>;

type Line = LineInCountry & { id: string };
type UnreadTest = (conversation: ProjectedConversation) => boolean;

export function createPersonLookup(contacts: readonly OwnerContactReplica[]) {
  const contactOf = createConversationContactLookup(contacts);
  return (number: string, line?: LineInCountry): Person => {
    const contact = contactOf(number, line);
    return { key: contact ? `contact:${contact.id}` : `number:${number}`, contact };
  };
}

/** The conversations by person, for one list of contacts and one of lines. */
type Directory = Grouping<ProjectedConversation> & {
  contacts: readonly OwnerContactReplica[];
  lines: readonly Line[];
  personOf(conversation: ProjectedConversation): Person;
};

function createDirectory(contacts: Directory['contacts'], lines: Directory['lines']): Directory {
  const lookUp = createPersonLookup(contacts);
  const byId = linesById(lines);
  const personOf: Directory['personOf'] = ({ number, lineId }) => lookUp(number, byId.get(lineId));
  const grouping = createGrouping<ProjectedConversation>((one) => personOf(one).key);
  return { ...grouping, contacts, lines, personOf };
}

/**
 * Makes a projection that follows changing conversations, as `createConversationProjector` follows
 * records: a person who did not change stays the same object. Its arguments are told by identity.
 */
export function createPeopleProjector() {
  let directory = createDirectory([], []);
  let given: readonly ProjectedConversation[] = [];
  let lastUnreadTest: UnreadTest | undefined;
  const placeOf = ({ key }: PersonThread) => given.indexOf(directory.itemsOf(key)[0]!);
  const people = createOrderedList<PersonThread>(
    (one, other) => other.latestAt - one.latestAt || placeOf(one) - placeOf(other),
  );

  return (
    conversations: readonly ProjectedConversation[],
    contacts: readonly OwnerContactReplica[],
    lines: readonly Line[],
    isUnread: UnreadTest,
  ): readonly PersonThread[] => {
    let doubted: readonly PersonThread[] = [];
    if (contacts !== directory.contacts || lines !== directory.lines) {
      directory = createDirectory(contacts, lines);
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
  { key, contact }: Person,
  own: readonly ProjectedConversation[],
  isUnread: UnreadTest,
  previous: PersonThread | undefined,
): PersonThread {
  const conversations = own.toSorted((a, b) => (latestEventAt(b) ?? 0) - (latestEventAt(a) ?? 0));
  const unread = count(conversations, isUnread);
  if (
    previous?.unread === unread &&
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
