import { apiBaseUrl, authenticatedRequestHeaders } from '@/api';
import { createAudioPlayer, type AudioPlayer, type PlayerStatus } from '@/platform/audioPlayer';
import { haptics } from '@/platform/haptics';
import { readNetwork } from '@/platform/network';
import { createStore, patchStore } from '@/state';
import { track } from '@/telemetry';
import { showSnackbar } from '@/ui';
import { onInterruption } from './interruptions';
import {
  idlePlayback,
  recordingPlaybackAction,
  recordingPlaybackReady,
  type PlaybackState,
} from './playbackState';
import { nativeRecordingUrl } from './recordingUrl';

const STATUS_INTERVAL_MS = 250;
const NOT_LOADED = 'Recording is loading, try again.';
const OFFLINE = 'You’re offline. Connect to hear this recording.';

const whyNotLoaded = () =>
  readNetwork().then(
    ({ isConnected }) => (isConnected === false ? OFFLINE : NOT_LOADED),
    () => NOT_LOADED,
  );

/** One loading of one recording. What it waited for is dropped once it is no longer the current. */
type Load = {
  url: string;
  /** Where the playhead returns after the end. */
  rest: number;
  /** Plays once the pending seek has been made. */
  autoplay: boolean;
  pendingSeek?: { position: number; issued?: true };
  status?: PlayerStatus;
};

/** Plays one recording at a time. Positions are seconds into the audio file. */
export function createRecordingPlayer() {
  const state = createStore(idlePlayback);
  const publish = (patch: Partial<PlaybackState>) => patchStore(state, patch);
  let player: AudioPlayer | undefined;
  let stopHearing: (() => void) | undefined;
  let current: Load | undefined;
  let lastReport = '';

  function report(url: string, reached: 'playing' | 'ended' | 'failed') {
    const key = `${reached} ${url}`;
    if (key !== lastReport) track('vizez_recording_playback', { state: reached });
    lastReport = key;
  }

  function stop() {
    current = undefined;
    player?.pause();
    state.set(idlePlayback);
  }

  /**
   * Keeps the place for the next press, but not the player: what the phone has interrupted, it
   * plays on by itself, hours later or into a call, whoever has paused it meanwhile.
   */
  function putAway() {
    current = undefined;
    stopHearing?.();
    player?.pause();
    player?.remove();
    player = undefined;
    publish({ loading: false, playing: false });
  }

  async function fail(failed: Load, reason?: string) {
    if (current !== failed) return;
    const { url, rest } = failed;
    const { position } = state.get();
    report(url, 'failed');
    stop();
    // As after `putAway`, the next press goes on from there.
    if (position > rest) publish({ url, started: true, position });
    haptics.reject();
    const message = reason ?? (await whyNotLoaded());
    // Meanwhile another may have been started, or this one again.
    if (current) return;
    showSnackbar({ message, action: { label: 'Try again', onPress: () => play(url, rest) } });
  }

  async function load(url: string, position: number, rest: number) {
    const own: Load = { url, rest, autoplay: true, pendingSeek: { position } };
    current = own;
    state.set({ ...idlePlayback, url, loading: true, position });
    try {
      if (!player) {
        player = createAudioPlayer(onStatus, STATUS_INTERVAL_MS);
        stopHearing = onInterruption(putAway);
      }
      player.pause();
      const { headers } = await authenticatedRequestHeaders();
      if (current !== own) return;
      if (!headers.Cookie) return fail(own, 'Sign in again to hear this recording.');
      player.replace({ uri: nativeRecordingUrl(url, apiBaseUrl()), headers });
      publish({ started: true });
    } catch {
      void fail(own);
    }
  }

  function onStatus(status: PlayerStatus) {
    const own = current;
    // Until it has the new source, the player still speaks of the old one.
    if (!own || !state.get().started) return;
    own.status = status;
    if (status.error) return void fail(own);
    makePendingSeek(own);
    if (status.didJustFinish) return finish(own);
    if (status.playing) report(own.url, 'playing');
    const { loading, duration } = state.get();
    publish({
      loading: loading && (!recordingPlaybackReady(status) || own.pendingSeek !== undefined),
      playing: status.playing,
      position: own.pendingSeek?.position ?? status.currentTime,
      duration: status.duration > 0 ? status.duration : duration,
    });
  }

  function makePendingSeek(own: Load) {
    const { pendingSeek, status } = own;
    if (!pendingSeek || pendingSeek.issued || !status || !recordingPlaybackReady(status)) return;
    pendingSeek.issued = true;
    const made = () => {
      if (current !== own || own.pendingSeek !== pendingSeek) return;
      own.pendingSeek = undefined;
      publish({ loading: false, position: pendingSeek.position });
      if (own.autoplay) player?.play();
    };
    player?.seekTo(pendingSeek.position).then(made, () => void fail(own));
  }

  function finish({ url, rest }: Load) {
    report(url, 'ended');
    player?.pause();
    player?.seekTo(rest).catch(() => {});
    publish({ playing: false, loading: false, position: rest });
  }

  function play(url: string, rest: number) {
    const { url: shown, started, loading, position } = state.get();
    // It was put away, or broke off.
    if (!current && shown === url) return void load(url, position, rest);
    const status = current?.url === url && current.status;
    const action = status ? recordingPlaybackAction(started, status, loading) : 'load';
    if (action === 'load') void load(url, rest, rest);
    else if (action !== 'wait') player?.play();
  }

  function toggle(url: string, rest = 0) {
    const { started, loading, playing } = state.get();
    if (current?.url !== url || !(loading || playing)) return play(url, rest);
    if (!started) return stop();
    player?.pause();
    if (!loading) return;
    current.autoplay = false;
    publish({ loading: false, playing: false });
  }

  function seek(url: string, target: number, rest = 0) {
    const position = Math.max(rest, target);
    const own = current;
    if (own?.url !== url || !own.status) return void load(url, position, rest);
    if (own.pendingSeek) {
      // The newer position takes its place, or the waiting one would be made last.
      own.pendingSeek = { position };
      own.autoplay = true;
      publish({ position, loading: true });
      return makePendingSeek(own);
    }
    publish({ position });
    const playOn = () => {
      if (current === own && !state.get().playing) player?.play();
    };
    player?.seekTo(position).then(playOn, () => {});
  }

  return {
    state,
    toggle,
    seek,
    /** Stops whatever is loaded, or only one of the given recordings. */
    stop(urls?: readonly string[]) {
      const { url } = state.get();
      if (url && (!urls || urls.includes(url))) stop();
    },
    release() {
      putAway();
      stop();
    },
  };
}
