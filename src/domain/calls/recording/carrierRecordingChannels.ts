// Only a service runs this, never the app.

/** Who is heard on the two sources of a carrier's recording, and where playback puts them. */
export const carrierRecordingChannelMapping = {
  sourceA: 'remote',
  sourceB: ['owner', 'assistant'],
  playbackLeft: 'sourceB',
  playbackRight: 'sourceA',
  /** The test that established it. */
  evidence: 'controlled-known-phrase-2026-09-19',
} as const;
