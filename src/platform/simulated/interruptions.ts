import { simulatedPhone } from './phone';

const silentStates = ['idle', 'ended', 'failed'];

/**
 * A phone's audio library pauses what plays when the app leaves the screen or a call takes the
 * sound, and afterwards plays it on by itself.
 */
export function interrupt(audio: HTMLAudioElement, life: AbortSignal): void {
  let playsOn = false;

  function hear(interrupted: boolean) {
    if (interrupted && !audio.paused) {
      playsOn = true;
      audio.pause();
    } else if (!interrupted && playsOn) {
      playsOn = false;
      audio.play().catch(() => {});
    }
  }

  const app = simulatedPhone.appState.subscribe((state) => hear(state === 'background'));
  let inCall = false;
  const calls = simulatedPhone.module.addListener('onVoiceState', () => {
    const before = inCall;
    inCall = !silentStates.includes(simulatedPhone.voiceState().status);
    if (inCall !== before) hear(inCall);
  });
  life.addEventListener('abort', () => {
    app();
    calls.remove();
  });
}
