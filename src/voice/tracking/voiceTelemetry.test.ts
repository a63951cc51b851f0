/*
 * Runs the telemetry of a voice leg against a fake clock and a simulated event source, and
 * compares the whole list of events that comes out. The first test hands states straight to the
 * measuring function. The second follows the Android events through a snapshot and a listener, and
 * reads what reached the mocked `track`.
 */
import { leg } from '@/native/voiceState.fixture';
import { createEvents } from '@/platform/simulated/events';
import { track } from '@/telemetry';
import { followAndroidCallEvents } from './androidCallEvents';
import { createVoiceTelemetry } from './voiceTelemetry';

jest.mock('@/telemetry', () => ({ ...jest.requireActual('@/telemetry'), track: jest.fn() }));

test('each change of a leg is told once, with the time since the leg was first seen', () => {
  const sent: object[] = [];
  // The clock gains 10 ms per report. Leg 'a' is first seen on the third, at 30, and the failure
  // comes on the fifth, at 50, hence 20 ms.
  let now = 0;
  const measure = createVoiceTelemetry(
    (_, properties) => sent.push(properties),
    () => (now += 10),
  );
  [
    leg('idle'),
    leg('connecting', { peerNumber: '+12025550123' }),
    leg('connecting', { sid: 'a' }),
    leg('connecting', { sid: 'a', muted: true }),
    leg('failed', { error: 'No audio.' }),
  ].forEach(measure);
  expect(sent).toEqual([
    { state: 'connecting', has_error: false },
    { state: 'connecting', has_error: false, duration_ms: 0 },
    { state: 'failed', has_error: true, duration_ms: 20 },
  ]);
});

test('a failure of the media is told once, and without whose call it was', () => {
  jest.spyOn(console, 'info').mockImplementation(() => {});
  const failure = { kind: 'media', stage: 'activate', peer: '+12025550123' };
  const failed = { id: 's', status: 'ended', isMuted: false, ended: { reason: 'failed', failure } };
  const { addListener, emit } = createEvents();
  const stop = followAndroidCallEvents({ snapshot: () => [failed], addListener });
  emit('conversationsChanged', { conversations: [failed] });
  emit('actionPerformed', { action: { kind: 'mute' } });
  stop();
  // Sent after `stop`, so it must add nothing to the list below.
  emit('audioActivated', {});
  expect(jest.mocked(track).mock.calls).toEqual([
    ['vizez_voice_lifecycle', { state: 'mediaFailed', stage: 'activate' }],
    ['vizez_voice_lifecycle', { state: 'action_mute' }],
  ]);
});
