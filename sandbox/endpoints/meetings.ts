/*
 * Runs pretend meeting bots, each paired with a call on the account's phone. Starting one stores
 * both and sets timers that report the provider's events in turn; stopping one either cancels it
 * or ends the call and saves the notes a moment later. Status changes pass through keep, which
 * stores the bot and projects it onto its call so that the two agree. The switches report an event
 * or save the notes without waiting.
 */
import {
  authorizeMeetingStart,
  type MeetingBot,
  MeetingBotError,
  meetingFingerprint,
  StartMeetingBot,
} from '@/domain/accounts/meetingBot';
import { advanceMeetingBot } from '@/domain/accounts/meetingBotEvents';
import { terminalMeetingStatus } from '@/domain/accounts/meetingBotStatus';
import { meetingCall, projectMeetingBotCall } from '@/domain/accounts/meetingCall';
import { canonicalMeetUrl } from '@/domain/accounts/meetUrl';
import { decode } from '@/domain/base/record';
import { type Account, perAccount } from '../account';
import { callOfStory } from '../demo/callOfStory';
import { meetingStory } from '../demo/meetingStory';
import { get, post } from '../endpoint';
import { phoneOf } from '../phone';
import { readyRecording } from './recordings/readyRecording';

export const meetingBotsOf = perAccount(() => new Map<string, MeetingBot>());

/** What the owner's calendar calls the meetings, by their ids. */
export const meetingCalendarOf = perAccount(() => ({
  titles: new Map<string, string>(),
  updatedAt: undefined as number | undefined,
}));

/**
 * The pause between two reported events, and between the end of a call and its notes.
 */
const stepMs = 1000;

export const meetingEndpoints = [
  get('/v1/meetings', ({ account }) => ({
    titles: Object.fromEntries(meetingCalendarOf(account).titles),
    excludedCellNumbers: [],
  })),

  post('/v1/meetings/start', ({ account, body }) => {
    const request = decode(StartMeetingBot, body);
    if (!request) {
      throw new MeetingBotError({
        reason: 'invalid',
        message: 'Check the meeting link and confirm that you may record this meeting.',
      });
    }
    const bots = meetingBotsOf(account);
    // A repeated request is answered with the bot it already started. The stored bot calls its
    // request id "id", so that is put back before the fingerprints are compared; the same id with
    // other details is a conflict.
    const earlier = bots.get(request.requestId);
    if (earlier) {
      if (
        meetingFingerprint({ ...earlier, requestId: earlier.id }) === meetingFingerprint(request)
      ) {
        return earlier;
      }
      throw new MeetingBotError({
        reason: 'conflict',
        message: 'This request already belongs to another meeting.',
      });
    }
    const now = Date.now();
    // Throws when the start is not allowed, as for a second request for a meeting that has its
    // bot. It runs before anything is stored, so a refusal leaves no trace.
    authorizeMeetingStart(request, [...bots.values()], now);
    const bot: MeetingBot = {
      id: request.requestId,
      callId: `meeting-${request.requestId}`,
      platform: request.platform,
      meetingUrl: canonicalMeetUrl(request.meetingUrl),
      ...(request.target && { target: request.target }),
      status: 'scheduled',
      createdAt: now,
      updatedAt: now,
    };
    // The call has to be in place before events arrive, because keep updates a call but does not
    // create one.
    phoneOf(account).calls.set(bot.callId, meetingCall(bot, 'Google Meet'));
    bots.set(bot.id, bot);
    // The events come about one, two and three seconds after the start.
    play(account, bot.id, ['joining_call', 'in_waiting_room', 'in_call_recording']);
    return bot;
  }),

  post('/v1/meetings/stop', ({ account, body }) => {
    const { id = '' } = (body ?? {}) as { id?: string };
    const bot = meetingBotsOf(account).get(id);
    if (!bot) {
      throw new MeetingBotError({ reason: 'not-found', message: 'This meeting is not listed.' });
    }
    // Stopping again changes nothing, and no second timer for the notes is set.
    if (terminalMeetingStatus(bot.status) || bot.status === 'processing') return bot;
    const now = Date.now();
    // A bot that never started has nothing to write up, so it is cancelled and gets no notes.
    if (bot.startedAt === undefined) {
      keep(account, { ...bot, status: 'cancelled', stopRequestedAt: now, updatedAt: now });
    } else {
      // This is stored first because the report below reads the bot from the map again; the other
      // way round, this older copy would undo the event.
      keep(account, { ...bot, stopRequestedAt: now });
      reportMeetingEvent(account, id, 'call_ended');
      setTimeout(() => saveNotes(account, id), stepMs).unref();
    }
    // Read afresh, since keep stored new objects and "bot" is still the one from before the stop.
    return meetingBotsOf(account).get(id);
  }),
];

/** Lets the bot provider report something: `{ "id": ..., "event": "fatal", "subCode": ... }`. */
export const meetingSwitches = [
  post('/meetings/event', ({ account, body }) => {
    const { id, event, subCode } = body as { id: string; event: string; subCode?: string };
    reportMeetingEvent(account, id, event, subCode);
  }),
  post('/meetings/notes', ({ account, body }) => saveNotes(account, (body as { id: string }).id)),
];

/** What the bot provider reports, one event after another. */
function play(account: Account, id: string, [event, ...later]: string[]): void {
  if (event === undefined) return;
  // The next timer is set when this one has fired, which keeps the events in order. A timer that
  // is still waiting does not keep the process alive.
  setTimeout(() => {
    reportMeetingEvent(account, id, event);
    play(account, id, later);
  }, stepMs).unref();
}

function reportMeetingEvent(account: Account, id: string, event: string, subCode?: string): void {
  // An id that has no bot is ignored without an error.
  const bot = meetingBotsOf(account).get(id);
  if (bot) keep(account, advanceMeetingBot(bot, event, Date.now(), subCode));
}

function saveNotes(account: Account, id: string): void {
  const { calls } = phoneOf(account);
  const bot = meetingBotsOf(account).get(id);
  const call = bot && calls.get(bot.callId);
  // Notes are saved just while the bot is processing, so the timer and the switch cannot both
  // write them: the first one moves the bot to "done".
  if (bot?.status !== 'processing' || !call) return;
  const { summary, transcript, transcriptSegments, durationSeconds } = callOfStory(
    meetingStory(call.id),
    call.lineId,
    call.createdAt,
  );
  // A copy, so the stored call stays as it was until the finished one replaces it. If the talk
  // lasts 100 seconds and the call 12, the duration becomes 106.
  const noted = { ...call, summary, transcript, transcriptSegments };
  // However soon it was stopped, it lasts as long as its talk.
  noted.durationSeconds = Math.max(call.durationSeconds, durationSeconds + 6);
  calls.set(call.id, {
    ...noted,
    recording: readyRecording(noted, 0),
    transcriptionStatus: 'complete',
    postCallStatus: 'complete',
  });
  const calendar = meetingCalendarOf(account);
  calendar.titles.set(id, 'Weekly planning');
  calendar.updatedAt = Date.now();
  // This comes after the call is stored, because keep reads the call from the map and projects
  // "done" onto it. Done earlier, the older status copied into "noted" would overwrite that.
  keep(account, { ...bot, status: 'done', updatedAt: Date.now() });
}

/**
 * Stores the bot even when its call is gone from the phone; the projection is then skipped.
 */
function keep(account: Account, bot: MeetingBot): void {
  const { calls } = phoneOf(account);
  const call = calls.get(bot.callId);
  meetingBotsOf(account).set(bot.id, bot);
  if (call) calls.set(call.id, projectMeetingBotCall(bot, call));
}
