/*
 * Follows the switching of audio saving during a live room call: what it sets on the record, how
 * gaps are remembered and which calls refuse it. The pause test feeds one result into the next
 * switch, to show that the gap mark outlives the pause.
 */
import { exampleCall } from '../callRecord.fixture';
import { callRecordingEnabled, type RecordedCall, setCallRecording } from './callRecording';

/**
 * This retention only fills in for a call that has none: `live` takes it over, while `saving`
 * stays at 'keep'.
 */
const settings = { audioRetention: 'after-summary' as const };
const live: RecordedCall = exampleCall({
  status: 'in-progress',
  transport: 'room',
  capture: false,
});

test('audio that was off from the start has a gap, also when it is switched on', () => {
  const on = setCallRecording(live, true, settings);
  expect(on).toMatchObject({
    capture: true,
    recordAudio: true,
    recordingHasGaps: true,
    audioRetention: 'after-summary',
  });
  expect(callRecordingEnabled(on)).toBe(true);
});

test('a pause is a gap, going on after it is none', () => {
  const saving: RecordedCall = { ...live, recordAudio: true, audioRetention: 'keep' };
  expect(setCallRecording(saving, true, settings)).not.toHaveProperty('recordingHasGaps');

  const paused = setCallRecording(saving, false, settings);
  expect(paused).toMatchObject({
    recordAudio: true,
    recordingPaused: true,
    recordingHasGaps: true,
  });
  // `recordAudio` stays true during a pause, so it cannot tell alone whether audio is being saved.
  expect(callRecordingEnabled(paused)).toBe(false);
  expect(setCallRecording(paused, true, settings)).toMatchObject({
    recordingPaused: false,
    recordingHasGaps: true,
    audioRetention: 'keep',
  });
});

// A missing call gives 404, the other rows 409. The last one is still in progress and in a room,
// so its deletion alone causes the refusal.
test.each([
  [undefined, 404, 'Call not found.'],
  [{ ...live, status: 'completed' }, 409, 'Recording cannot be changed for this call.'],
  [{ ...live, transport: undefined }, 409, 'Recording cannot be changed for this call.'],
  [
    {
      ...live,
      recording: { status: 'expired' as const, deletion: { reason: 'manual', requestedAt: 1 } },
    },
    409,
    'Recording cannot be changed for this call.',
  ],
])('refuses %j', (call, status, message) => {
  expect(() => setCallRecording(call, true, settings)).toThrow(
    expect.objectContaining({ status, message }),
  );
});
