import { isVizezNativeError, VizezNativeError } from './contract/errors';
import type { CommonMethods } from './contract/nativeModule';
import type { VoiceState } from './contract/voiceState';
import { keptSystemCallId, legIsOver, phoneIsFree } from './voiceStateRules';

/** With a `sid` only that call is touched. A guard that throws stops the step before the phone is asked. */
export type NativeCallControls = {
  answerVoice(sid?: string, guard?: () => void): Promise<void>;
  endVoice(sid?: string, guard?: () => void): Promise<void>;
};

type Needs = {
  native: Pick<
    CommonMethods,
    'answerVoice' | 'answerVoiceForCall' | 'endVoice' | 'endVoiceForCall'
  >;
  getState(): Promise<VoiceState>;
};

export function createNativeCallControls({ native, getState }: Needs): NativeCallControls {
  async function endExactly(sid: string): Promise<void> {
    try {
      await native.endVoiceForCall(sid);
    } catch (error) {
      const gone =
        isVizezNativeError(error, 'CALL_FAILED') && endedElsewhere(await getState(), sid);
      if (!gone) throw error;
    }
  }

  return {
    async answerVoice(sid, guard) {
      const { status } = await getState();
      if (status !== 'incoming') {
        const code = legIsOver(status) ? 'NO_CALL' : 'VOICE_NOT_READY';
        throw new VizezNativeError(code, 'There is no incoming call to answer.');
      }
      guard?.();
      await (sid ? native.answerVoiceForCall(sid) : native.answerVoice());
      await getState();
    },
    async endVoice(sid, guard) {
      if (!sid && phoneIsFree(await getState()))
        throw new VizezNativeError('NO_CALL', 'There is no call to end.');
      guard?.();
      await (sid ? endExactly(sid) : native.endVoice());
      await getState();
    },
  };
}

/** Android refuses a second end while it still lets go of the call, which is over for its owner. */
function endedElsewhere(state: VoiceState, sid: string): boolean {
  const isOver = legIsOver(state.status) && !keptSystemCallId(state);
  return isOver || Boolean(state.sid && state.sid !== sid);
}
