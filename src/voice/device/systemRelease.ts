import { systemCallCleanupFor, type VoiceState } from '@/native';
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
