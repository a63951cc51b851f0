/*
 * Checks when a room call becomes answered, how that survives writes from behind, and how talk
 * time is counted. Many cases use `toBe`, because an unchanged record must come back as the same
 * object.
 */
import {
  callTalkDurationSeconds,
  confirmCallRoomAnswer,
  preserveCallRoomAnswer,
  preserveCallRoomRecord,
} from './roomAnswer';
import { call, now, room } from './rooms.fixture';

const answered = { ...room, answeredAt: 5 };

test('a room is answered only by both sides of its own generation', () => {
  const leg = { id: 'l', callId: 'c', generation: 2, kind: 'pstn', status: 'active' };
  const both = { call, room, legs: [leg], owner: { kind: 'device', generation: 2 }, now };
  expect(confirmCallRoomAnswer(both).answeredAt).toBe(now);
  // The first answer stands: 5 is not replaced by `now`.
  expect(confirmCallRoomAnswer({ ...both, room: answered })).toBe(answered);
  for (const changes of [
    { owner: undefined },
    { owner: { kind: 'device', generation: 1 } },
    { legs: [{ ...leg, generation: 1 }] },
    { call: { ...call, status: 'canceled' } },
  ]) {
    expect(confirmCallRoomAnswer({ ...both, ...changes })).toBe(room);
  }
});

test('a writer that is behind loses neither the answer nor the generation', () => {
  expect(preserveCallRoomRecord({ ...room, generation: 1 }, answered)).toBe(answered);
  // Same generation, so the new status is written, but the stored answer time is carried over.
  expect(preserveCallRoomRecord({ ...room, status: 'ended' }, answered).answeredAt).toBe(5);

  const stored = { ...call, status: 'in-progress', answeredAt: 3, durationSeconds: 90 };
  // The stored 3 wins over the room's 5, the longer duration of 90 stays, and "no-answer" becomes
  // "completed".
  expect(preserveCallRoomAnswer({ ...call, status: 'no-answer' }, answered, stored)).toEqual({
    ...stored,
    status: 'completed',
  });
  expect(preserveCallRoomAnswer({ ...call, mediaGeneration: 1 }, room, stored)).toBe(stored);
  expect(preserveCallRoomAnswer(call, room, call)).toBe(call);
});

// 1.999 s is rounded down; an answer time in the future counts as 0.
test.each([
  [1999, 1],
  [-5000, 0],
])('%i ms of talk are %i s', (ms, seconds) => {
  expect(callTalkDurationSeconds({ ...call, answeredAt: now - ms }, now)).toBe(seconds);
});
