import { useEffect } from 'react';
import { useStore } from '@/state';
import { idlePlayback, type PlaybackState } from './playbackState';
import { createRecordingPlayer } from './recordingPlayer';
import { createRecordingSessions } from './recordingSessions';

const player = createRecordingPlayer();
const acquireSession = createRecordingSessions(player.release);

export const { toggle: togglePlayback, seek: seekPlayback, stop: stopPlayback } = player;

/** A slice of one recording's playback, which is idle while another or none is loaded. */
export function usePlaybackSelect<Slice>(
  url: string | undefined,
  selector: (playback: PlaybackState) => Slice,
): Slice {
  return useStore(player.state, (state) => selector(state.url === url ? state : idlePlayback));
}

/** The view is drawn four times a second while this recording plays. */
export function usePlayback(url: string | undefined): PlaybackState {
  return usePlaybackSelect(url, (playback) => playback);
}

/**
 * For screens that can play: sound stops when the last of them leaves.
 * The `ownedUrl` stops with this screen, whoever else is left.
 */
export function useThreadAudioSession({
  focused = true,
  ownedUrl,
}: { focused?: boolean; ownedUrl?: string } = {}): void {
  useEffect(() => {
    if (!focused) return;
    const letGo = acquireSession();
    return () => {
      if (ownedUrl) stopPlayback([ownedUrl]);
      letGo();
    };
  }, [focused, ownedUrl]);
}
