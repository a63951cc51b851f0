import { nativeError } from '../system';

const earpiece = { id: 'earpiece', name: 'Phone', type: 'earpiece' };
const speaker = { id: 'speaker', name: 'Speaker', type: 'speaker' };
const headset = { id: 'headset', name: 'Earbuds', type: 'bluetooth' };

export type AudioRoute = ReturnType<typeof createAudioRoute>;

/** Where a call's sound would come out. */
export function createAudioRoute(onChange: () => void) {
  let endpoints = [earpiece, speaker];
  let current = earpiece;
  const quietest = () => (endpoints.includes(headset) ? headset : earpiece);

  function take(endpoint: typeof current) {
    current = endpoint;
    onChange();
  }

  return {
    state: () => ({
      speaker: current === speaker,
      audioEndpoint: current,
      audioEndpoints: endpoints,
    }),
    /** Every call begins at the ear. */
    reset: () => void (current = quietest()),
    setSpeaker: (on: boolean) => take(on ? speaker : quietest()),
    select(id: string) {
      const endpoint = endpoints.find((offered) => offered.id === id);
      if (!endpoint) throw nativeError('AUDIO_ROUTE', 'That audio output is no longer there.');
      take(endpoint);
    },
    /** A headset that comes takes the sound; one that goes leaves it to the earpiece. */
    setHeadset(connected: boolean) {
      endpoints = connected ? [earpiece, speaker, headset] : [earpiece, speaker];
      take(connected || current === headset ? quietest() : current);
    },
  };
}
