/*
 * Runs one toggle through the real player and the platform files, over a fake audio library, to
 * show that playback starts without touching the audio mode.
 */
import { waitFor } from '@testing-library/react-native';
import { createRecordingPlayer } from './recordingPlayer';

// The phone's own platform files run here, over an audio library that does as the real one does.

const mockPhone = { speakerphone: false, playing: false };

jest.mock('expo-audio', () => ({
  setAudioModeAsync: async () => void (mockPhone.speakerphone = true),
  createAudioPlayer() {
    let report: (status: object) => void;
    return {
      addListener: (_event: string, listener: typeof report) => void (report = listener),
      // Reports on a later turn because `onStatus` ignores a status until `load` has published
      // `started`, which happens after `replace` returns.
      replace: () => setTimeout(() => report({ isLoaded: true, duration: 60 })),
      // Has to resolve, since `play` is called only once the pending seek is made.
      seekTo: async () => {},
      play: () => void (mockPhone.playing = true),
      pause: () => void (mockPhone.playing = false),
    };
  },
}));
jest.mock('@/api', () => ({
  apiBaseUrl: () => 'https://service.example',
  // Without a `Cookie` header `load` fails before it reaches `replace`.
  authenticatedRequestHeaders: async () => ({ headers: { Cookie: 'session=1' } }),
}));

test('a recording that plays during a call leaves the call at the ear', async () => {
  createRecordingPlayer().toggle('/v1/calls/call-1/recording/mixed');
  await waitFor(() => expect(mockPhone.playing).toBe(true));
  expect(mockPhone.speakerphone).toBe(false);
});
