import {
  callEvent,
  type PersonThread,
  type PresentedCall,
  type ProjectedConversation,
} from '@/presentation';

/** By id. */
export type NewerCalls = ReadonlyMap<string, PresentedCall>;

const none: NewerCalls = new Map();

/** The calls that have moved on since the projections took them in: live ones, so seldom several. */
export function newerCalls(
  calls: readonly PresentedCall[],
  stableCalls: readonly PresentedCall[],
): NewerCalls {
  const newer = calls.filter((call, place) => call !== stableCalls[place]);
  return newer.length === 0 ? none : new Map(newer.map((call) => [call.id, call]));
}

/** The list of people keeps a live call as it was; a thread and the search show its latest words. */
export function withCurrentCalls(person: PersonThread, newer: NewerCalls): PersonThread {
  if (newer.size === 0) return person;
  const conversations = mapKeepingList(person.conversations, (one) => current(one, newer));
  if (conversations === person.conversations) return person;
  return { ...person, conversations, latest: conversations[0]?.messages.at(-1) };
}

function current(conversation: ProjectedConversation, newer: NewerCalls): ProjectedConversation {
  const messages = mapKeepingList(conversation.messages, (event) => {
    const call = event.call && newer.get(event.call.id);
    return call ? callEvent(call) : event;
  });
  return messages === conversation.messages ? conversation : { ...conversation, messages };
}

/** The very list, when no item changes. */
export function mapKeepingList<Item>(items: readonly Item[], change: (item: Item) => Item) {
  const changed = items.map(change);
  return changed.every((item, place) => item === items[place]) ? items : changed;
}
