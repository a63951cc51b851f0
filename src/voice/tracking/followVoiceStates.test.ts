/*
 * Drives followVoiceStates with published leg states and a feed that has no workspace, then reads
 * the tracked call and the dropped calls from the store.
 */
import type { VoiceState } from '@/native';
import { leg } from '@/native/voiceState.fixture';
import { setPhoneAhead } from '@/platform/serviceClock.fixture';
import { publishVoiceState } from '../device/voiceStore';
import { followVoiceStates } from './followVoiceStates';
import { createCallTracking } from './voiceCallTracker';

jest.useFakeTimers();

// In the first case the placement has no clientSid, so the end of a takes it along. In the second
// it carries b, which doesn't match a, and it stays.
test.each<[string, VoiceState, boolean]>([
  ['takes with it a placement that never learnt its id', leg('connecting'), false],
  ['leaves the call of another leg', leg('connecting', { sid: 'b' }), true],
])('a leg that ends with an id %s', (_, before, stays) => {
  const tracking = createCallTracking(jest.fn());
  const feed = { latest: () => null, refresh: async () => {} };
  const stop = followVoiceStates(tracking, { accountId: 'maya', feed, setNativeStatus() {} });
  publishVoiceState(before);
  const shown = tracking.tracker.activeCall();
  publishVoiceState(leg('ended', { sid: 'a' }));
  stop();
  expect(shown).toMatchObject({ provisional: true });
  expect(tracking.tracker.activeCall()).toBe(stays ? shown : null);
});

test('a lost leg is noted by the service’s time, which tells whether the owner came back', () => {
  // The phone runs 7,200,000 ms, or two hours, ahead. A mark made with the phone's own clock would
  // miss the limit of 1000 ms by far.
  const serviceTime = setPhoneAhead(7_200_000);
  const tracking = createCallTracking(jest.fn());
  const feed = { latest: () => null, refresh: async () => {} };
  const stop = followVoiceStates(tracking, { accountId: 'maya', feed, setNativeStatus() {} });
  publishVoiceState(leg('connected', { sid: 'lost' }));
  publishVoiceState(leg('failed', { sid: 'lost' }));
  stop();
  // With no mark, at becomes 0 and the comparison below fails.
  const { at = 0 } = tracking.store.get().droppedCalls.get('lost') ?? {};
  expect(Math.abs(at - serviceTime)).toBeLessThan(1000);
});
