/*
 * Writes the told stories into an account's phone as finished records, straight into its maps. The
 * contacts are written once, the calls and texts once for each round. Ids come from the position
 * in the lists and the round, so filling the same account again replaces records and doesn't
 * double them.
 */
import type { LiveCallRecord } from '@/domain/calls/callRecord';
import type { ContactRecord } from '@/domain/contacts/contactRecord';
import type { MessageRecord } from '@/domain/messaging/messageRecord';
import type { Account } from '../account';
import { phoneOf } from '../phone';
import { type CallStory, friends, stories, type Story, type TextStory } from './stories';

const HOUR = 3_600_000;
const MINUTE = 60_000;
/** How long the stories take before they begin again, further back in time. */
const ROUND_HOURS = 120;

/**
 * Gives an account a life: people, calls with transcripts and summaries, texts. `rounds` tells it
 * over and over into the past, so that every screen can be tried with years of it.
 */
export function fillWithLife(account: Account, rounds = 1, now = Date.now()): void {
  const phone = phoneOf(account);
  // Everything happens on the first line. An account that has none is left as it is, without
  // contacts too.
  const line = [...phone.lines.values()][0];
  if (!line) return;
  for (const [index, friend] of friends.entries()) {
    const contact = contactOf(account, friend, index, now);
    phone.contacts.set(contact.id, contact);
  }
  // Counts down, so that the oldest round goes into the maps first; they keep the order in which
  // records were added.
  for (let round = rounds - 1; round >= 0; round -= 1) {
    for (const [index, story] of stories.entries()) {
      // Round 0 is the latest. What happened 1.4 hours ago in it happens 121.4 hours ago in round
      // 1.
      const at = now - (story.hoursAgo + round * ROUND_HOURS) * HOUR;
      const id = `demo-${round}-${index}`;
      if (story.kind === 'call') phone.calls.set(id, callOf(story, id, line.id, at));
      else for (const text of textsOf(story, id, line, at)) phone.messages.set(text.id, text);
    }
  }
}

function callOf(story: Story & CallStory, id: string, lineId: string, at: number): LiveCallRecord {
  const { friend, by, direction, seconds, status = 'completed', said } = story;
  // A turn begins every six seconds and lasts five: the third runs from 13000 to 18000 ms.
  const startsAt = (index: number) => index * 6_000 + 1_000;
  // Spreading `false` adds nothing, so a key that doesn't apply is absent from the record and not
  // undefined.
  return {
    id,
    lineId,
    destination: friend.number,
    name: friend.name,
    direction,
    mode: by === 'assistant' ? 'delegate' : 'direct',
    status,
    createdAt: at,
    ...(status === 'completed' && { answeredAt: at + 8_000 }),
    durationSeconds: seconds,
    maxDurationSeconds: 3_600,
    ...(story.objective !== undefined && { objective: story.objective }),
    ...(by === 'assistant' && { assistantJoined: true, assistantStatus: 'off' as const }),
    summary: story.summary ?? '',
    ...(story.left !== undefined && { messageOutcome: story.left ? 'left' : 'none' }),
    transcript: said.map(([, text]) => text).join('\n'),
    transcriptSegments: said.map(([speaker, text], index) => ({
      id: `${id}-${index}`,
      speaker,
      text,
      startedAtMs: startsAt(index),
      endedAtMs: startsAt(index) + 5_000,
    })),
    transcriptionStatus: said.length > 0 ? 'complete' : 'idle',
    postCallStatus: said.length > 0 ? 'complete' : 'idle',
    capture: said.length > 0,
  };
}

function textsOf(
  { friend, lines }: Story & TextStory,
  id: string,
  line: { id: string; number: string },
  at: number,
): MessageRecord[] {
  // The line and the friend change places with the direction. The texts follow two minutes apart,
  // so a long exchange told as very recent would run past `now`.
  return lines.map(([way, text], index) => ({
    id: `${id}-${index}`,
    provider: 'telnyx',
    lineId: line.id,
    from: way === 'in' ? friend.number : line.number,
    to: way === 'in' ? line.number : friend.number,
    text,
    incoming: way === 'in',
    status: way === 'in' ? 'received' : 'delivered',
    createdAt: at + index * 2 * MINUTE,
  }));
}

function contactOf(
  account: Account,
  { name, number, relationship, organization }: (typeof friends)[number],
  index: number,
  now: number,
): ContactRecord {
  // Serves as the id of the contact and of its source alike.
  const id = `demo-contact-${index}`;
  return {
    id,
    ownerId: account.id,
    displayName: name,
    phones: [number],
    emails: [],
    sources: [{ provider: 'manual', accountId: account.id, externalId: id, updatedAt: now }],
    ...(relationship !== undefined && { relationship }),
    ...(organization !== undefined && { organization }),
  };
}
