import type { ConversationEvent, ProjectedConversation } from '../conversations/conversation';

export type PersonTimelineEvent = ConversationEvent & {
  conversationKey: string;
  /** It is on another line than the event before it, in a timeline of several lines. */
  lineChange: boolean;
};

const lineOf = (event: ConversationEvent) => (event.call ? event.call.lineId : event.lineId);

/** So that an event which didn't change stays the same object, and its bubble is not drawn again. */
const tagged = new WeakMap<ConversationEvent, PersonTimelineEvent>();

function tag(event: ConversationEvent, conversationKey: string, lineChange: boolean) {
  const known = tagged.get(event);
  if (known?.conversationKey === conversationKey && known.lineChange === lineChange) return known;
  const made = { ...event, conversationKey, lineChange };
  tagged.set(event, made);
  return made;
}

/** Everything exchanged with a person, on whatever line, oldest first. */
export function personTimeline(
  conversations: readonly ProjectedConversation[],
  selected: ProjectedConversation,
): PersonTimelineEvent[] {
  const listed = conversations.some(({ key }) => key === selected.key);
  const all = listed ? conversations : [selected, ...conversations];
  const events = all.flatMap(({ key, messages }) =>
    messages.map((event) => ({ event, key, line: lineOf(event) })),
  );
  if (all.length > 1) events.sort((one, other) => one.event.createdAt - other.event.createdAt);
  const severalLines = events.some(({ line }) => line !== events[0]?.line);
  return events.map(({ event, key, line }, place) =>
    tag(event, key, severalLines && line !== events[place - 1]?.line),
  );
}
