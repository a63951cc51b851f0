/*
 * Tests how a meeting bot becomes a call record, how that record follows its bot, and which calls
 * pass as meetings. The tests share one bot and the call made from it, and spread changes over
 * copies. Some feed the result of one projection into the next, because the answer time and the
 * settled length are kept in the call and not in the bot.
 */
import { LiveCallRecord } from '../calls/callRecord';
import type { MeetingBot } from './meetingBot';
import {
  authorizeMeetingCall,
  meetingCall,
  projectMeetingBotCall,
  requireNativeCallControl,
} from './meetingCall';

const bot: MeetingBot = {
  id: 'request-1',
  callId: 'call-1',
  platform: 'google-meet',
  meetingUrl: 'https://meet.google.com/abc-defg-hij',
  target: { lineId: 'home', peer: '+12025550101' },
  status: 'creating',
  createdAt: 1000,
  updatedAt: 1000,
};
const call = meetingCall(bot, 'Planning');

test('a meeting becomes a call of its conversation', () => {
  // A field that the schema drops or changes would show up here.
  expect(LiveCallRecord.parse(call)).toEqual(call);
  expect(call).toMatchObject({
    id: 'call-1',
    lineId: 'home',
    destination: '+12025550101',
    channel: { version: 3, id: 'meet:request-1' },
    meeting: { botId: 'request-1', conversationId: '["home","+12025550101"]' },
    status: 'dispatching',
    maxDurationSeconds: 14_400,
  });
  // Each part is within the 512 that a meeting target allows, so it is the joined conversation id
  // that is refused.
  const tooLong = { ...bot, target: { lineId: 'x'.repeat(300), peer: 'y'.repeat(300) } };
  expect(() => meetingCall(tooLong, 'Planning')).toThrow(
    'Meeting notes cannot be saved with this conversation.',
  );
});

test('the call follows its bot from joining to the end', () => {
  const answered = projectMeetingBotCall({ ...bot, status: 'in-call', updatedAt: 5000 }, call);
  expect(answered).toMatchObject({ status: 'in-progress', answeredAt: 5000, durationSeconds: 0 });
  // The length runs from answeredAt at 5000, not from startedAt at 4000: 66,500 less 5000 is
  // 61,500 ms, cut to 61 seconds. startedAt moves createdAt instead.
  const ended = { ...bot, status: 'processing', startedAt: 4000, updatedAt: 66_500 } as const;
  expect(projectMeetingBotCall(ended, answered)).toMatchObject({
    status: 'completed',
    createdAt: 4000,
    durationSeconds: 61,
  });
  const cancelled = { ...bot, status: 'cancelled' } as const;
  const left = projectMeetingBotCall(cancelled, { ...call, error: 'Earlier.' });
  expect(left.status).toBe('canceled');
  expect(left).not.toHaveProperty('error');
});

test.each(['fatal', 'cancelled'] as const)(
  'the length of a %s meeting stays as it ended',
  (status) => {
    const answered = projectMeetingBotCall({ ...bot, status: 'recording', updatedAt: 5000 }, call);
    const ended = projectMeetingBotCall({ ...bot, status, updatedAt: 65_000 }, answered);
    // Cleaning up moves updatedAt on, and a new count from 5000 would give 8995 seconds. The call
    // has already ended, so the 60 seconds up to 65,000 stay.
    const cleanedUp = { ...bot, status, updatedAt: 9_000_000, mediaDeletedAt: 9_000_000 };
    expect(projectMeetingBotCall(cleanedUp, ended).durationSeconds).toBe(60);
  },
);

// A recording that is ready outweighs the bot's failure: the call counts as completed, though it
// still bears the error and a failed transcription.
test.each([
  ['recording', 'failed', 'failed'],
  ['ready', 'completed', 'ready'],
] as const)('a failed bot with a %s recording: call %s, recording %s', (before, status, after) => {
  const failed = { ...bot, status: 'fatal', error: 'Removed.' } as const;
  const recorded = { ...call, recording: { status: before, playbackUrl: '/x' } };
  expect(projectMeetingBotCall(failed, recorded)).toMatchObject({
    status,
    error: 'Removed.',
    transcriptionStatus: 'failed',
    recording: { status: after, playbackUrl: '/x', error: 'Removed.' },
  });
});

test('a meeting call passes only with the very bot it names', () => {
  const { meeting: _meeting, channel: _channel, ...phoneCall } = call;
  expect(() => authorizeMeetingCall(phoneCall)).not.toThrow();
  expect(() => authorizeMeetingCall(call, bot)).not.toThrow();
  const { target: _target, ...untargeted } = bot;
  // Each pair breaks the match in one way. The last two carry the channel without the meeting and
  // the meeting without the channel: either alone makes the call claim to be a meeting, and
  // neither is enough to pass.
  const strangers: [LiveCallRecord, MeetingBot?][] = [
    [call],
    [call, { ...bot, id: 'request-2' }],
    [call, untargeted],
    [{ ...call, id: 'call-2' }, bot],
    [{ ...phoneCall, channel: call.channel }, bot],
    [{ ...phoneCall, meeting: call.meeting }, bot],
  ];
  for (const [claimed, claimedBot] of strangers) {
    expect(() => authorizeMeetingCall(claimed, claimedBot)).toThrow(
      'A meeting call requires its exact owner-authorized intent.',
    );
  }
  expect(() => requireNativeCallControl(phoneCall)).not.toThrow();
  expect(() => requireNativeCallControl(call)).toThrow(expect.objectContaining({ status: 409 }));
});
