/*
 * Plays sound through the browser's audio element and reports it in the phone player's terms.
 * Element events and a timer both lead to report, which reads the element afresh. replace unloads
 * the old sound, then waits for an address to give the element; a failure is kept until the next
 * unload.
 */
import type * as Phone from './audioPlayer';
import { interrupt } from './simulated/interruptions';
import { objectAddress } from './simulated/objectAddress';
import { simulatedPhone } from './simulated/phone';

export type { AudioPlayer, PlayerStatus } from './audioPlayer';

const changes = ['canplay', 'playing', 'pause', 'waiting', 'seeked', 'ended', 'error'];

export const createAudioPlayer: typeof Phone.createAudioPlayer = (onStatus, intervalMs) => {
  const audio = new Audio();
  const life = new AbortController();
  let loading = new AbortController();
  let failure: string | null = null;

  function report(event?: Event) {
    const ready = audio.readyState >= audio.HAVE_FUTURE_DATA;
    // The element's duration is NaN until its metadata is there, which is reported as 0.
    onStatus({
      isLoaded: audio.readyState >= audio.HAVE_METADATA,
      isBuffering: !ready && !audio.ended,
      playing: !audio.paused,
      currentTime: audio.currentTime,
      duration: audio.duration || 0,
      didJustFinish: event?.type === 'ended',
      error: failure ?? (audio.error && 'The sound could not be played.'),
    });
  }

  function fail(error: Error) {
    // A load or a start that was called off is no failure.
    if (error.name === 'AbortError') return;
    failure = error.message;
    report();
  }

  // Without a source, load() empties the element. A play() still waiting is then rejected with an
  // AbortError, which fail passes over.
  function unload() {
    loading.abort();
    failure = null;
    audio.removeAttribute('src');
    audio.load();
  }

  for (const change of changes) audio.addEventListener(change, report, { signal: life.signal });
  interrupt(audio, life.signal);
  const ticks = setInterval(() => !audio.paused && report(), intervalMs);

  return {
    replace({ uri, headers }) {
      unload();
      // An aborted controller stays aborted, so each load needs its own.
      loading = new AbortController();
      objectAddress(uri, headers, loading.signal).then((address) => (audio.src = address), fail);
    },
    play: () => void audio.play().catch(fail),
    pause: () => audio.pause(),
    async seekTo(seconds) {
      simulatedPhone.attempt('seekTo');
      audio.currentTime = seconds;
    },
    remove() {
      life.abort();
      clearInterval(ticks);
      unload();
    },
  };
};
