import { failureStatus } from '@/api';
import { busyRetryAfterMs } from '@/data';
import type { WorkspaceSnapshot } from '@/domain';
import type { VoiceState } from '@/native';
import { callHasEnded } from '@/presentation';
import { activeCallFor } from '@/voice';
import { sameSharedLeg, sharedVoiceMatches, type SharedActiveCall } from './sharedActiveCall';

export type SharedCallRefresh = {
  current(): SharedActiveCall | null;
  load(workspaceId: string): Promise<Pick<WorkspaceSnapshot, 'calls' | 'membershipId'>>;
  getVoiceState(): Promise<VoiceState>;
  /** Ends the call's own leg. */
  endVoice(): Promise<unknown>;
  set(change: (shown: SharedActiveCall | null) => SharedActiveCall | null): void;
};

/** Brings one shared call in step with the service. May give how long a busy service wants to rest. */
export async function refreshSharedVoiceCall(
  steps: SharedCallRefresh,
): Promise<number | undefined> {
  const shown = steps.current();
  if (!shown) return undefined;
  try {
    await refresh(shown, steps);
    return undefined;
  } catch (error) {
    // Whether a 401 ends the session, and with it the call, is for the session's own check to say.
    if (failureStatus(error) === 403) await withdraw(shown, steps);
    return busyRetryAfterMs(error);
  }
}

async function refresh(shown: SharedActiveCall, steps: SharedCallRefresh): Promise<void> {
  const { calls, membershipId } = await steps.load(shown.workspaceId);
  if (!sameSharedLeg(steps.current(), shown)) return;
  const call = calls.find(({ id }) => id === shown.call.id);
  if (!call || membershipId !== shown.membershipId || callHasEnded(call.status))
    return withdraw(shown, steps);

  const state = await steps.getVoiceState();
  if (!sameSharedLeg(steps.current(), shown) || !sharedVoiceMatches(shown, state)) return;
  steps.set((now) => now && { ...now, call: activeCallFor(call, state, now.call) });
}

async function withdraw(shown: SharedActiveCall, steps: SharedCallRefresh): Promise<void> {
  const state = await steps.getVoiceState().catch(() => undefined);
  if (!sameSharedLeg(steps.current(), shown)) return;
  steps.set(() => null);
  if (state && sharedVoiceMatches(shown, state)) await steps.endVoice();
}
