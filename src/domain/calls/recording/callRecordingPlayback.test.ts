/*
 * Checks how far into a call its recording starts, and when the saved tracks can be played. Both
 * tables lay a few fields over the example call, which supplies the rest.
 */
import type { LiveCallRecord } from '../callRecord';
import { exampleCall } from '../callRecord.fixture';
import {
  callRecordingPlaybackOffsetMs,
  retainedRecordingPlaybackReady,
} from './callRecordingPlayback';

const room = { transport: 'room', createdAt: 1000 } as const;
const channels = [{ speaker: 'remote', url: '/remote', mimeType: 'audio/ogg' } as const];

// Answered at 3500 and created at 1000 gives 2500, and an answer before the creation is held at 0.
// A stored offset of 7 wins over the computed 2500.
test.each([
  [{ ...room, answeredAt: 3500 }, 2500],
  [{ ...room, answeredAt: 900 }, 0],
  [
    {
      ...room,
      answeredAt: 3500,
      recording: { status: 'ready', playbackStartOffsetMs: 7 } as const,
    },
    7,
  ],
  [room, undefined],
  [{ createdAt: 1000, answeredAt: 3500 }, undefined],
])('the recording of %j starts at %s', (fields, offset) => {
  expect(callRecordingPlaybackOffsetMs(exampleCall(fields))).toBe(offset);
});

/**
 * The columns are the fields, `readyOnly` and the expected answer. The playable 'processing' row
 * relies on the example call having ended; the 'failed' row is refused because its call is still
 * in progress.
 */
const playable: [Partial<LiveCallRecord>, boolean, boolean][] = [
  [{ recording: { status: 'ready', channels } }, true, true],
  [{ recording: { status: 'ready', channels: [] } }, false, false],
  [{ recording: { status: 'processing', channels } }, false, true],
  [{ recording: { status: 'processing', channels } }, true, false],
  [{ recording: { status: 'failed', channels }, status: 'in-progress' }, false, false],
  [{ recording: { status: 'expired', channels } }, false, false],
  [
    { recording: { status: 'ready', channels, deletion: { reason: 'manual', requestedAt: 1 } } },
    false,
    false,
  ],
  [{}, false, false],
];

test.each(playable)('%j, ready only: %s, can be played: %s', (fields, readyOnly, ready) => {
  expect(retainedRecordingPlaybackReady(exampleCall(fields), readyOnly)).toBe(ready);
});
