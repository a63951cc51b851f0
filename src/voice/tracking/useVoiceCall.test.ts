/*
 * Checks that a value set by hand for callNotificationsReady holds until a published phone state
 * replaces it.
 */
import { leg } from '@/native/voiceState.fixture';
import { renderHook, settled } from '@/state/renderHook.fixture';
import { publishVoiceState } from '../device/voiceStore';
import { useVoiceCall } from './useVoiceCall';

test('whether calls can be announced may be set by hand, until the phone says otherwise', async () => {
  // Both flags must be true, or the hook doesn't subscribe to the phone's states and the later
  // publish has no effect.
  const session = {
    account: { id: 'maya' },
    accountHydrated: true,
    serverAuthorized: true,
    setError() {},
    setNativeStatus() {},
  };
  // Made outside the render callback so that its identity is stable; a new feed on each render
  // would restart the subscription.
  const feed = { latest: () => null, refresh: async () => {} };
  const voice = renderHook(() => useVoiceCall(session, feed));
  await settled();

  voice.current.setCallNotificationsReady(false);
  await settled();
  expect(voice.current.callNotificationsReady).toBe(false);

  publishVoiceState(leg('idle', { incomingPresentationReady: true }));
  await settled();
  expect(voice.current.callNotificationsReady).toBe(true);
  voice.unmount();
});
