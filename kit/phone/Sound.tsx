/*
 * Plays a tone built in memory and words the player's state. The player is made once, after the
 * first rendering, and kept in a ref for the buttons; its status comes back through `setStatus`
 * and is drawn as text. One button loads data that is no sound, to bring out the error.
 */
import { useEffect, useRef, useState } from 'react';
import { createAudioPlayer, type AudioPlayer, type PlayerStatus } from '@/platform/audioPlayer';
import { Button, T } from '@/ui';
import { Example } from '../KitPage';

/** The head of a WAV file of 24,000 samples, 8,000 a second. */
const head = atob('UklGRuRdAABXQVZFZm10IBAAAAABAAEAQB8AAEAfAAABAAgAZGF0YcBdAAA=');
const wave = String.fromCharCode(128, 132, 134, 132, 128, 124, 122, 124);
/**
 * 8 samples times 3,000 make the 24,000 that the head announces, which last 3 seconds. Changing
 * the wave or the count calls for another head.
 */
const tone = `data:audio/wav;base64,${btoa(head + wave.repeat(3000))}`;

export function Sound() {
  const player = useRef<AudioPlayer>(undefined);
  const [status, setStatus] = useState<PlayerStatus>();
  useEffect(() => {
    const created = (player.current = createAudioPlayer(setStatus, 250));
    // The player lives outside of React, so it has to be given back when the component goes.
    return () => created.remove();
  }, []);
  const load = (uri: string) => player.current?.replace({ uri, headers: {} });
  return (
    <Example title="Sound">
      <Button label="Load" secondary onPress={() => load(tone)} />
      <Button label="Load noise" secondary onPress={() => load('data:,noise')} />
      <Button label="Play" secondary onPress={() => player.current?.play()} />
      <Button label="Skip" secondary onPress={() => void player.current?.seekTo(2)} />
      <T testID="sound">{status ? worded(status) : 'Silent'}</T>
    </Example>
  );
}

/**
 * The order matters: an error hides all else, and the end hides the position. A player paused at
 * 2.7 of 3 seconds reads "Resting at 2 of 3".
 */
function worded({ error, didJustFinish, playing, currentTime, duration }: PlayerStatus): string {
  if (error) return error;
  if (didJustFinish) return 'Finished';
  return `${playing ? 'Playing' : 'Resting'} at ${Math.floor(currentTime)} of ${duration}`;
}
