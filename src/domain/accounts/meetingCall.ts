/*
 * Presents a meeting bot as a call record. meetingCall makes the record, projectMeetingBotCall
 * later recomputes the parts that depend on the bot, and authorizeMeetingCall checks that a record
 * and a bot belong together. They share the bot's id and the conversation id built from its
 * target, so a change to how one writes these must suit the others. The projection needs the call
 * as it was last stored, because the answer time and the settled length are carried on from there.
 */
import { decode } from '../base/record';
import type { LiveCallRecord } from '../calls/callRecord';
import { isTerminalCallStatus } from '../calls/callStatuses';
import { refused } from '../calls/liveError';
import { ConversationId } from '../messaging/channelIds';
import { Channel } from '../messaging/channelRecord';
import { type MeetingBot, MeetingBotError, type MeetingTarget } from './meetingBot';
import type { MeetingBotStatus } from './meetingBotStatus';

/** "cancelled" becomes "canceled": bots and calls write it differently. */
const callStatusOf: Readonly<Record<MeetingBotStatus, string>> = {
  creating: 'dispatching',
  uncertain: 'dispatching',
  scheduled: 'dispatching',
  joining: 'dispatching',
  'waiting-room': 'dispatching',
  'in-call': 'in-progress',
  recording: 'in-progress',
  processing: 'completed',
  done: 'completed',
  fatal: 'failed',
  cancelled: 'canceled',
};

/**
 * Gives 14,400 seconds. It is written into the record and not enforced here.
 */
const maximumSeconds = 4 * 60 * 60;

/** The call record of a meeting, as it begins. */
export function meetingCall(bot: MeetingBot, name: string): LiveCallRecord {
  const channel = decode(Channel, {
    version: 3,
    id: `meet:${bot.id}`,
    source: { kind: 'google-meet', meetingBotId: bot.id, custody: { kind: 'hosted' } },
  });
  // A bot without a target has no conversation to check and passes. Two parts that are each valid
  // can still make an id that is refused once they are joined.
  if (!channel || (bot.target && !decode(ConversationId, conversationIdOf(bot.target)))) {
    throw new MeetingBotError({
      reason: 'invalid',
      message: 'Meeting notes cannot be saved with this conversation.',
    });
  }
  return {
    id: bot.callId,
    lineId: bot.target?.lineId ?? '',
    destination: bot.target?.peer ?? '',
    name,
    channel,
    meeting: meetingOf(bot),
    direction: 'outgoing',
    mode: 'direct',
    status: 'dispatching',
    createdAt: bot.startedAt ?? bot.createdAt,
    durationSeconds: 0,
    maxDurationSeconds: maximumSeconds,
    capture: true,
    recordAudio: true,
    summary: '',
    transcript: '',
    transcriptionStatus: 'listening',
    postCallStatus: 'idle',
    recording: { status: 'recording' },
  };
}

/** Brings the stored call record of a meeting in step with its bot. */
export function projectMeetingBotCall(bot: MeetingBot, call: LiveCallRecord): LiveCallRecord {
  // The old error is taken out first, so that it disappears when the bot no longer has one. The
  // last spread below puts the bot's own error in.
  const { error: _earlierError, ...kept } = call;
  const isInCall = bot.status === 'in-call' || bot.status === 'recording';
  // The first projection that finds the bot in the call fixes the answer time, and later ones keep
  // it. If no projection saw the bot there, it stays absent and no length is worked out.
  const answeredAt = call.answeredAt ?? (isInCall ? bot.updatedAt : undefined);
  return {
    ...kept,
    meeting: meetingOf(bot),
    createdAt: bot.startedAt ?? call.createdAt,
    status: call.recording?.status === 'ready' ? 'completed' : callStatusOf[bot.status],
    durationSeconds: durationOf(bot, call, answeredAt),
    ...(answeredAt !== undefined && { answeredAt }),
    ...(bot.status === 'fatal' && {
      transcriptionStatus: 'failed',
      recording: {
        ...call.recording,
        status: call.recording?.status === 'ready' ? 'ready' : 'failed',
        error: bot.error ?? 'Meeting capture failed.',
      },
    }),
    ...(bot.error !== undefined && { error: bot.error }),
  };
}

/** The length is settled once: a bot goes on changing long after its meeting. */
function durationOf(bot: MeetingBot, call: LiveCallRecord, answeredAt: number | undefined): number {
  // Looks at the status the call had before this projection, so just the step into an end works
  // out the length. With an answer at 5000 and updatedAt at 66,500 that is 61,500 ms, or 61
  // seconds. On the next projection the call is already terminal and the stored length is
  // returned.
  const hasJustEnded =
    ['processing', 'fatal', 'cancelled'].includes(bot.status) && !isTerminalCallStatus(call.status);
  if (answeredAt === undefined || !hasJustEnded) return call.durationSeconds;
  // The maximum keeps the length from falling below the stored one, even if updatedAt lies before
  // answeredAt.
  return Math.max(call.durationSeconds, Math.trunc((bot.updatedAt - answeredAt) / 1000));
}

/** A call that claims to be a meeting must match the bot that its owner sent there in every part. */
export function authorizeMeetingCall(call: LiveCallRecord, bot?: MeetingBot): void {
  const { meeting, channel } = call;
  // Either mark makes the call claim to be a meeting. A call with neither is let through without a
  // bot.
  if (!meeting && channel?.source.kind !== 'google-meet') return;
  // For a bot without a target the conversation id must be absent, and line and destination must
  // equal the fallbacks that meetingCall writes.
  const matches =
    bot !== undefined &&
    meeting?.botId === bot.id &&
    call.id === bot.callId &&
    call.lineId === (bot.target?.lineId ?? '') &&
    call.destination === (bot.target?.peer ?? '') &&
    meeting.conversationId === (bot.target && conversationIdOf(bot.target)) &&
    channel?.version === 3 &&
    channel.source.meetingBotId === bot.id;
  if (!matches) {
    throw new MeetingBotError({
      reason: 'invalid',
      message: 'A meeting call requires its exact owner-authorized intent.',
    });
  }
}

/** Telephone controls don't reach a meeting: its owner stops the bot instead. */
export function requireNativeCallControl(call: LiveCallRecord): void {
  if (call.meeting) {
    throw refused(409, 'Use Stop notes in Meeting notes to remove this meeting bot.');
  }
}

function meetingOf(bot: MeetingBot): NonNullable<LiveCallRecord['meeting']> {
  return {
    botId: bot.id,
    url: bot.meetingUrl,
    status: bot.status,
    ...(bot.target && { conversationId: conversationIdOf(bot.target) }),
  };
}

/**
 * JSON keeps the two parts apart, so different pairs can't run together into one id. The text is
 * stored in the call and compared by authorizeMeetingCall, so another spelling would no longer
 * match calls already stored.
 */
function conversationIdOf({ lineId, peer }: MeetingTarget): string {
  return JSON.stringify([lineId, peer]);
}
