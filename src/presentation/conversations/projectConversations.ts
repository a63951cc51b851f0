/*
 * Groups texts and calls by conversation key and keeps one ordered list of the conversations built
 * from them. An update collects the keys whose records or names changed, rebuilds those and
 * returns the list. The groupings, the list and the last sources live on between updates, so a
 * projector belongs to one stream of records; `projectConversations` makes a new one for a single
 * use.
 */
import { conversationKey, type MessageRecord } from '@/domain';
import type { PresentedCall } from '../calls/presentedCall';
import { createGrouping } from '../reuse/grouping';
import { createOrderedList } from '../reuse/orderedList';
import { sameItems } from '../reuse/sameItems';
import { buildConversation, type ConversationTarget, emptyConversation } from './buildConversation';
import { latestEventAt, messagePeer, type ProjectedConversation } from './conversation';
import type { ContactNames } from './conversationNames';

export type ConversationSources = {
  history: readonly MessageRecord[];
  calls: readonly PresentedCall[];
  contactNames: ContactNames;
};

/**
 * Makes a projection that follows changing records: only the conversations that gained, lost or
 * changed a record are built again. All others stay the same objects, and so does the list, newest
 * first, when none changed.
 */
export function createConversationProjector() {
  const texts = createGrouping((text: MessageRecord) =>
    conversationKey(text.lineId, messagePeer(text)),
  );
  const calls = createGrouping((call: PresentedCall) =>
    conversationKey(call.lineId, call.destination),
  );
  // Built conversations have at least one message, so both times exist. A difference of 0 falls
  // through to `firstSeen`.
  const conversations = createOrderedList<ProjectedConversation>(
    (one, other) => latestEventAt(other)! - latestEventAt(one)! || firstSeen(one.key, other.key),
  );
  let sources: ConversationSources = { history: [], calls: [], contactNames: new Map() };

  /** Orders conversations of one moment: by their first text, and then those that have only calls. */
  function firstSeen(one: string, other: string): number {
    const [text, otherText] = [earliest(texts.itemsOf(one)), earliest(texts.itemsOf(other))];
    if (text && otherText) {
      const { history } = sources;
      // Texts of the same moment go by their place in the history.
      return (
        text.createdAt - otherText.createdAt || history.indexOf(text) - history.indexOf(otherText)
      );
    }
    if (text || otherText) return text ? -1 : 1;
    // Neither side has a text here, so each has at least one call to be placed by.
    const placeOf = (key: string) => sources.calls.indexOf(calls.itemsOf(key)[0]!);
    return placeOf(one) - placeOf(other);
  }

  // Names are compared only when the object is a new one; names changed inside the same object
  // would go unnoticed.
  function renamed(names: ContactNames): string[] {
    if (names === sources.contactNames) return [];
    const keys = conversations.values().map(({ key }) => key);
    return keys.filter((key) => names.get(key) !== sources.contactNames.get(key));
  }

  function rebuild(key: string, previous?: ProjectedConversation) {
    const name = sources.contactNames.get(key);
    const built = buildConversation(key, texts.itemsOf(key), calls.itemsOf(key), name);
    // An equal rebuild gives way to the previous object, so whoever compares by identity sees no
    // change. Without records `built` is undefined, and that is what is returned.
    const same =
      built && previous?.name === built.name && sameItems(previous.messages, built.messages);
    return same ? previous : built;
  }

  return (next: ConversationSources): readonly ProjectedConversation[] => {
    // `renamed` needs the old sources to compare with, so this comes before they are replaced.
    const changed = [
      ...texts.update(next.history),
      ...calls.update(next.calls),
      ...renamed(next.contactNames),
    ];
    // Must be set before `renew`, since `rebuild` and `firstSeen` read the names, history and
    // calls from here.
    sources = next;
    conversations.renew(changed, rebuild);
    return conversations.values();
  };
}

function earliest(texts: readonly MessageRecord[]): MessageRecord | undefined {
  let first = texts[0];
  // Only a strictly earlier text replaces the first: of times 30, 10 and 10 the second item is
  // returned.
  for (const text of texts) if (text.createdAt < first!.createdAt) first = text;
  return first;
}

/** Projects everything once. A target in which nothing was exchanged yet comes first. */
export function projectConversations({
  target,
  ...sources
}: ConversationSources & { target?: ConversationTarget }): readonly ProjectedConversation[] {
  const conversations = createConversationProjector()(sources);
  const empty = target && emptyConversation(target, sources.contactNames);
  // The target is added only if no conversation has its key, so it can't appear twice; one with
  // records keeps its place by time.
  return !empty || conversations.some(({ key }) => key === empty.key)
    ? conversations
    : [empty, ...conversations];
}
