import { createAudioPlayer as createPlayer } from 'expo-audio';

/** Times are in seconds. */
export type PlayerStatus = {
  isLoaded: boolean;
  isBuffering: boolean;
  playing: boolean;
  currentTime: number;
  duration: number;
  didJustFinish: boolean;
  error: string | null;
};

export type AudioPlayer = {
  /** What can't be loaded shows in the status. */
  replace(source: { uri: string; headers: Record<string, string> }): void;
  play(): void;
  pause(): void;
  seekTo(seconds: number): Promise<void>;
  /** Ends the reports and frees the player for good. */
  remove(): void;
};

/**
 * A player without a source. It reports every change, and at the interval while it plays.
 *
 * The library's own audio mode is the right one: sound plays on a silenced phone too, and other
 * apps' sound gives way. Setting any mode also switches the speakerphone on, even during a call.
 */
export function createAudioPlayer(
  onStatus: (status: PlayerStatus) => void,
  intervalMs: number,
): AudioPlayer {
  const player = createPlayer(null, { updateInterval: intervalMs });
  const reports = player.addListener('playbackStatusUpdate', onStatus);
  return {
    replace: (source) => player.replace(source),
    play: () => player.play(),
    pause: () => player.pause(),
    seekTo: (seconds) => player.seekTo(seconds),
    remove() {
      reports.remove();
      player.remove();
      // Removing only takes it off the module's list.
      player.release();
    },
  };
}
