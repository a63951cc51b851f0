import { phoneIsFree, type VoiceState } from '@/native';
import { ignoreFailure } from '../settlement';

export type MissingCallCheck = {
  /** Hears every state of the phone; one that shows no call asks for a check. */
  follow(state: VoiceState): void;
  /** Whether the call was released. */
  check(): Promise<boolean>;
};

type Needs = { getState(): Promise<VoiceState>; isCurrent(): boolean; release(): void };

/**
 * Releases a call that the service no longer knows, once a fresh read shows that the phone has
 * none either. A read that the phone's state has overtaken doesn't count.
 */
export function createMissingCallCheck({ getState, isCurrent, release }: Needs): MissingCallCheck {
  let lastKey: string | undefined;
  let changes = 0;
  let running = false;
  let askedAgain = false;

  async function check(): Promise<boolean> {
    askedAgain = running;
    if (running) return false;
    running = true;
    const changesBefore = changes;
    const state = await getState().catch(ignoreFailure);
    running = false;
    if (!isCurrent()) return false;
    if (state && changes === changesBefore && phoneIsFree(state)) {
      release();
      return true;
    }
    if (askedAgain) void check();
    return false;
  }

  return {
    check,
    follow(state) {
      const { revision, status, sid, invitationId, systemCallId, hasSystemCall } = state;
      const key = JSON.stringify([
        revision,
        status,
        sid,
        invitationId,
        systemCallId,
        hasSystemCall,
      ]);
      if (key !== lastKey) changes++;
      lastKey = key;
      if (phoneIsFree(state)) void check();
    },
  };
}
