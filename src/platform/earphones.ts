import { requireOptionalNativeModule } from 'expo';

/** The app's own module in `modules/earphones`: the audio library lets the sound go on aloud. */
const earphones = requireOptionalNativeModule<{
  addListener(event: 'onRemoved', listener: () => void): { remove(): void };
}>('Earphones');

/** Hears when the sound would leave earphones for the loudspeaker. The answer ends the listening. */
export function onEarphonesRemoved(listener: () => void): () => void {
  const removal = earphones?.addListener('onRemoved', listener);
  return () => removal?.remove();
}
