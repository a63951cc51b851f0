import { systemCallCleanupFor, type SystemCallCleanup, type VoiceState } from '@/native';
import { within } from '../settlement';
import { getVoiceState, subscribeVoiceState } from './voiceStore';

/** Android takes a moment to let go of a call; after this long something is wrong. */
const LETS_GO_MS = 3000;

const isLettingGo = (state: VoiceState) => systemCallCleanupFor(state) === 'pending';

/** The phone's state for whoever begins a call: one whose leg is over is not in the way. */
export async function voiceStateOnceLetGo(): Promise<VoiceState> {
  const state = await getVoiceState();
  if (!isLettingGo(state)) return state;
  let unsubscribe = () => {};
  const letGo = new Promise<VoiceState>((resolve) => {
    unsubscribe = subscribeVoiceState((now) => {
      if (!isLettingGo(now)) resolve(now);
    });
  });
  return (await within(LETS_GO_MS, letGo).finally(() => unsubscribe())) ?? state;
}

/** Tells what is left of a call in Android's hands, but nothing of the moment that each call takes. */
export function followCleanup(tell: (cleanup: SystemCallCleanup) => void) {
  let overdue: ReturnType<typeof setTimeout> | undefined;

  function stop(): void {
    clearTimeout(overdue);
    overdue = undefined;
  }

  return {
    follow(state: VoiceState): void {
      if (isLettingGo(state)) {
        overdue ??= setTimeout(tell, LETS_GO_MS, 'pending');
        return;
      }
      stop();
      tell(systemCallCleanupFor(state));
    },
    stop,
  };
}
