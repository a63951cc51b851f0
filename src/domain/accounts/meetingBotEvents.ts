/*
 * Turns a status event of the bot provider into the next state of a meeting bot. advanceMeetingBot
 * looks up the status for the event, decides whether the event still applies, and then builds a
 * new record with the status, the times and the owner's sentence. It stores nothing, so the caller
 * has to keep the result: the age check for the next event reads lastProviderAt from it.
 */
import { type MeetingBot, MeetingBotError } from './meetingBot';
import type { MeetingBotStatus } from './meetingBotStatus';

/** What each status event of the bot provider makes of a bot. */
const statusAfter: ReadonlyMap<string, MeetingBotStatus> = new Map([
  ['joining_call', 'joining'],
  ['in_waiting_room', 'waiting-room'],
  ['in_call_not_recording', 'in-call'],
  ['in_call_recording', 'recording'],
  ['call_ended', 'processing'],
  ['done', 'processing'],
  ['fatal', 'fatal'],
]);

const notAdmitted =
  "The host didn't let Zandle in. Ask the host to admit it, then start notes again.";

/**
 * The key type admits undefined, so an event without a sub code can be looked up and finds
 * nothing.
 */
const removalSentences: ReadonlyMap<string | undefined, string> = new Map([
  ['timeout_exceeded_waiting_room', notAdmitted],
  ['call_ended_by_platform_waiting_room_timeout', notAdmitted],
  ['bot_kicked_from_waiting_room', notAdmitted],
  [
    'bot_kicked_from_call',
    'Zandle was removed from the meeting. Ask the host before starting notes again.',
  ],
]);

const joinFailureSentences: ReadonlyMap<string | undefined, string> = new Map([
  ...removalSentences,
  [
    'meeting_requires_sign_in',
    'This meeting requires sign-in. Ask the host to allow guests, or use a signed-in notes bot.',
  ],
  [
    'google_meet_sign_in_missing_login_credentials',
    'Signed-in meeting notes are not configured. Ask the host to allow guests or contact support.',
  ],
  [
    'google_meet_knocking_disabled',
    'This meeting does not allow guest join requests. Ask the host to allow guests or use a signed-in notes bot.',
  ],
]);

/** The owner's sentence for a bot that failed to join. */
export function meetingFailureMessage(subCode?: string): string {
  return (
    joinFailureSentences.get(subCode) ??
    "Zandle notes could not join this meeting. Check the link and the host's admission settings."
  );
}

/**
 * Applies a status event of the provider. Events can come late, twice and out of order: one that is
 * older than the last, or that the bot's status is past, leaves the bot as it is.
 */
export function advanceMeetingBot(
  bot: MeetingBot,
  event: string,
  at: number,
  subCode?: string,
): MeetingBot {
  if (!Number.isFinite(at)) {
    throw new MeetingBotError({ reason: 'invalid', message: 'Invalid event timestamp.' });
  }
  const status = statusAfter.get(event);
  // An unknown event is dropped here too, without an error. The same object comes back, so a
  // caller can tell by identity that nothing changed.
  if (!status || at < (bot.lastProviderAt ?? 0) || !takesEvent(bot.status, event)) return bot;

  const { error: earlierError, ...rest } = bot;
  // A new sentence replaces the earlier one. Without a new one the earlier stays, unless the bot
  // was uncertain: the event settles that doubt.
  const error =
    sentenceFor(event, subCode) ?? (bot.status === 'uncertain' ? undefined : earlierError);
  const isInCall = status === 'in-call' || status === 'recording';
  return {
    ...rest,
    status,
    updatedAt: at,
    lastProviderAt: at,
    ...(isInCall && { startedAt: bot.startedAt ?? at }),
    ...(error !== undefined && { error }),
  };
}

/**
 * The provider can send "done" after "fatal", and the bot then goes on to processing. A second
 * "fatal" is dropped, and so is "call_ended" once processing has begun.
 */
function takesEvent(status: MeetingBotStatus, event: string): boolean {
  switch (status) {
    case 'done':
    case 'cancelled':
      return false;
    case 'processing':
      return event === 'done' || event === 'fatal';
    case 'fatal':
      return event === 'done';
    default:
      return true;
  }
}

/**
 * "fatal" gets a sentence for whatever sub code. "call_ended" gets one just for a removal or a
 * missed admission, since a meeting may also end normally.
 */
function sentenceFor(event: string, subCode: string | undefined): string | undefined {
  if (event === 'fatal') return meetingFailureMessage(subCode);
  return event === 'call_ended' ? removalSentences.get(subCode) : undefined;
}
