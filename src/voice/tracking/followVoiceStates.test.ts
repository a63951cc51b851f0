import type { VoiceState } from '@/native';
import { leg } from '@/native/voiceState.fixture';
import { publishVoiceState } from '../device/voiceStore';
import { followVoiceStates } from './followVoiceStates';
import { createCallTracking } from './voiceCallTracker';

jest.useFakeTimers();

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
