import { nativeError, type System } from './system';

/** How long a clip lasts where nothing can play it. */
const SILENT_CLIP_MS = 1000;

/** The keypad's tones, which are only noted, and the assistant's voice samples. */
export function soundMethods(system: System) {
  let stopPreview = () => {};

  return {
    prepareDialTones: async (prepared: boolean) => void (system.dialTonesPrepared = prepared),
    playDialTone: async (key: string) => void system.dialTones.push(key),
    stopDialTone: async () => void system.dialTones.push('stop'),

    playVoicePreview: (clip: string) =>
      new Promise<void>((resolve, reject) => {
        stopPreview();
        system.voicePreviews.push(clip);
        const silence = play(clip, resolve, () =>
          reject(nativeError('INVALID_ARGUMENT', 'The clip could not be played.')),
        );
        stopPreview = () => {
          resolve();
          silence();
        };
      }),
    stopVoicePreview: async () => stopPreview(),
  };
}

function play(clip: string, onEnd: () => void, onFailure: () => void): () => void {
  if (typeof Audio === 'undefined') {
    const timer = setTimeout(onEnd, SILENT_CLIP_MS);
    return () => clearTimeout(timer);
  }
  // The browser goes by what the bytes are, whatever type is named.
  const audio = new Audio(`data:audio/wav;base64,${clip}`);
  audio.onended = onEnd;
  audio.play().catch(onFailure);
  return () => audio.pause();
}
