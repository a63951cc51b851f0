/*
 * Turns stories into stored records: each story is matched to a line, its time is worked out from
 * one shared now, and it is then told either as texts or as a call. Everything is written straight
 * into the account's own collections under ids taken from the stories, so ids have to differ
 * within an account. Contacts are saved separately by introduce; telling a story doesn't add its
 * character to them.
 */
import { callEndedAt } from '@/domain/calls/recording/audioDeletion';
import { conversationKey } from '@/domain/messaging/conversationKey';
import type { MessageRecord } from '@/domain/messaging/messageRecord';
import { laterReadMarker } from '@/domain/messaging/readMarker';
import { smsDisclosureVersion } from '@/domain/messaging/smsReply';
import type { Account } from '../account';
import { callFollowUpsOf } from '../endpoints/callFollowUps';
import { saveContact } from '../endpoints/contacts/savedContacts';
import { releasedLinesOf } from '../endpoints/numbers/lineService';
import { conversationReadsOf } from '../endpoints/texting';
import { attach } from '../media/attachments';
import { phoneOf } from '../phone';
import { callOfStory } from './callOfStory';
import type { Character } from './cast';
import type { CallStory, Story, TextStory } from './story';

/**
 * The third text of a story comes 190 seconds after its first, so a story has to begin long enough
 * ago for its last text not to lie in the future.
 */
const betweenTextsMs = 95_000;

type Line = { id: string; number: string };

/** Leaves in an account the records that these stories would have left. */
export function tell(account: Account, stories: readonly Story[], now: number): void {
  // Lines in use come before released ones, so that lines[0] is a line in use whenever there is
  // one, while a story can still name a released line by its id.
  const lines = [...phoneOf(account).lines.values(), ...releasedLinesOf(account).values()];
  for (const story of stories) {
    const line = story.lineId ? lines.find(({ id }) => id === story.lineId) : lines[0];
    // Stories before this one have already left their records when this throws.
    if (!line) throw new Error(`${story.id} needs a line that ${account.name} doesn't have.`);
    if ('texts' in story) tellTexts(account, story, line, story.at(now));
    else tellCall(account, story, line, story.at(now));
  }
}

/** Each gets the id "contact-" and its key. */
export function introduce(account: Account, cast: Record<string, Character>, now: number): void {
  for (const [key, { name = '', number, home, ...details }] of Object.entries(cast)) {
    const vizezLabels = [
      { number, label: 'mobile' },
      { number: home ?? '', label: 'home' },
    ];
    // The labels go along only when there is a home number, so the empty string above never
    // reaches a saved contact.
    const numbers = home ? { phones: [number, home], vizezLabels } : { phones: [number] };
    saveContact(account, { id: `contact-${key}`, displayName: name, ...numbers, ...details }, now);
  }
}

function tellCall(account: Account, story: CallStory, line: Line, at: number): void {
  const call = callOfStory(story, line.id, at);
  phoneOf(account).calls.set(call.id, call);
  if (!story.followUp) return;
  // The follow-up is noted a minute after the call ends, and so never before its own call.
  const notedAt = callEndedAt(call) + 60_000;
  callFollowUpsOf(account).set(call.id, {
    ...story.followUp,
    callId: call.id,
    lineId: line.id,
    peer: call.destination,
    revision: story.followUp.status === 'done' ? 2 : 1,
    createdAt: notedAt,
    updatedAt: notedAt,
  });
}

/** The texts get the story's id with "-1", "-2" and so on. */
function tellTexts(account: Account, story: TextStory, line: Line, at: number): void {
  const peer = story.with.number;
  // The third element may be left out, hence the empty default. What remains in more is spread
  // last below, so a story's own status, such as "sent", replaces "delivered".
  for (const [index, [way, text, { attached, ...more } = {}]] of story.texts.entries()) {
    const id = `${story.id}-${index + 1}`;
    const message: MessageRecord = {
      id,
      provider: 'telnyx',
      providerSid: `sandbox-${id}`,
      lineId: line.id,
      text,
      createdAt: at + index * betweenTextsMs,
      ...(way === 'out'
        ? { incoming: false, from: line.number, to: peer, status: 'delivered' }
        : { incoming: true, from: peer, to: line.number, status: 'received' }),
      // By these a conversation can be answered, and without the first reply's disclosure.
      ...(way === 'out' ? { smsDisclosureVersion } : { recipientInitiated: true }),
      ...attach(account, id, attached),
      ...more,
    };
    phoneOf(account).messages.set(id, message);
    // An "unread" text is stored as incoming too, but doesn't move the marker. It has to come
    // after the "in" texts of its story, since a later "in" would move the marker past it.
    if (way === 'in') markRead(account, message);
  }
}

function markRead(account: Account, { id, lineId, from: peer, createdAt }: MessageRecord): void {
  const reads = conversationReadsOf(account);
  const key = conversationKey(lineId, peer);
  const read = { lineId, peer, through: createdAt, idsAtThrough: [id] };
  // Stories needn't come in order of time: Elena's texts of today are told before those of three
  // days ago. The marker is therefore weighed against the one already there, not simply written
  // over it.
  reads.set(key, laterReadMarker(reads.get(key), read));
}
