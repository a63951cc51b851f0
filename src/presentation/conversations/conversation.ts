import type { CallFollowUp, MessageRecord } from '@/domain';
import type { PresentedCall } from '../calls/presentedCall';

export type TextEvent = Pick<
  MessageRecord,
  | 'id'
  | 'createdAt'
  | 'lineId'
  | 'text'
  | 'senderLabel'
  | 'senderMembershipId'
  | 'status'
  | 'unconfirmedAt'
  | 'media'
  | 'error'
  | 'errorCode'
  | 'smsDisclosureVersion'
> & {
  /** The line's own number. */
  line: string;
  outgoing: boolean;
  call?: undefined;
};

/** Its `text` is the call's summary. */
export type CallEvent = { call: PresentedCall; createdAt: number; text: string };

export type ConversationEvent = TextEvent | CallEvent;

/** Every text and call between one line and one other side. */
export type ProjectedConversation = {
  key: string;
  number: string;
  name: string;
  /** Of the newest event. */
  readonly date: string;
  /** The line as the newest event names it. */
  line: string;
  lineId: string;
  /** The received texts, oldest first: what unread is decided on. */
  incoming: readonly MessageRecord[];
  /** Oldest first. */
  messages: readonly ConversationEvent[];
};

/** The other side of a text. */
export function messagePeer({ incoming, from, to }: MessageRecord): string {
  return incoming ? from : to;
}

export function latestEventAt({ messages }: Pick<ProjectedConversation, 'messages'>) {
  return messages[messages.length - 1]?.createdAt;
}

export function latestPendingFollowUp(
  { messages }: ProjectedConversation,
  followUps: ReadonlyMap<string, CallFollowUp>,
): CallFollowUp | undefined {
  const followUpOf = (event?: ConversationEvent) => event?.call && followUps.get(event.call.id);
  return followUpOf(messages.findLast((event) => followUpOf(event)?.status === 'pending'));
}

/** When a screen that shows the conversation must look again. */
export function nextConversationRecordingExpiry(
  conversation: ProjectedConversation | undefined,
  now = Date.now(),
): number | undefined {
  let next: number | undefined;
  for (const { call } of conversation?.messages ?? []) {
    const expiresAt = call?.recording?.expiresAt;
    if (expiresAt !== undefined && expiresAt > now) next = Math.min(expiresAt, next ?? Infinity);
  }
  return next;
}
