import type { PlayerStatus } from '@/platform/audioPlayer';

/** Times are seconds into the audio file, which may begin before the call can be heard. */
export type PlaybackState = {
  /** As the call's record gives it; empty when idle. */
  url: string;
  /** The player has been given the source. */
  started: boolean;
  loading: boolean;
  playing: boolean;
  position: number;
  /** 0 while unknown. */
  duration: number;
};

export const idlePlayback: PlaybackState = {
  url: '',
  started: false,
  loading: false,
  playing: false,
  position: 0,
  duration: 0,
};

const NEARLY_OVER_SECONDS = 0.25;

/** What a press on the play button does to a recording whose status is known. */
export function recordingPlaybackAction(
  started: boolean,
  status: PlayerStatus,
  loading = false,
): 'wait' | 'pause' | 'resume' | 'load' {
  if (loading) return 'wait';
  if (status.playing) return 'pause';
  const atEnd =
    status.didJustFinish ||
    (status.duration > 0 && status.currentTime >= status.duration - NEARLY_OVER_SECONDS);
  return started && status.isLoaded && !status.error && !atEnd ? 'resume' : 'load';
}

/** There is nothing more to wait for, one way or the other. */
export function recordingPlaybackReady(status: PlayerStatus): boolean {
  return Boolean(status.error) || (status.isLoaded && !status.isBuffering);
}
