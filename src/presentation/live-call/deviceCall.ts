import type { LiveCallRecord } from '@/domain';
import { legHasEnded, type ActiveCall, type VoiceStatus } from '@/native';
import { callHasEnded } from '../calls/callStatus';

export const legIsUp = (status?: VoiceStatus) =>
  status === 'connected' || status === 'reconnecting';

/** The status of a leg that is still trying to connect for the first time. */
export function initialMediaStatus(
  voiceStatus: VoiceStatus | undefined,
  voiceConnectedAt: number | undefined,
): 'connecting' | 'reconnecting' | undefined {
  if (voiceConnectedAt !== undefined) return undefined;
  return voiceStatus === 'connecting' || voiceStatus === 'reconnecting' ? voiceStatus : undefined;
}

/** The status that the minimized call puts into words. */
export function displayedCallStatus(call: ActiveCall): string {
  const { status, voiceStatus } = call;
  if (callHasEnded(status)) return status;
  if (voiceStatus && legHasEnded(voiceStatus)) return voiceStatus;
  const initial = initialMediaStatus(voiceStatus, call.voiceConnectedAt);
  if (initial) return initial;
  if (call.held) return 'on-hold';
  const inRoom = call.transport === 'room' && voiceStatus === 'connected';
  if (inRoom || call.participation === 'owner_active') return 'connected';
  if (voiceStatus === 'incoming') return voiceStatus;
  return call.takeover ? 'joining' : (voiceStatus ?? status);
}

/** Whether hanging up here ends the call for everyone. Declining a ring or leaving the assistant's does not. */
export function shouldEndLogicalCall(
  call: LiveCallRecord | null | undefined,
  voiceStatus: VoiceStatus | undefined,
): boolean {
  if (!call || (call.direction === 'incoming' && voiceStatus === 'incoming')) return false;
  return call.mode === 'direct' || call.participation === 'owner_active';
}

export function expandsCallOnForeground(previous: string, next: string): boolean {
  return previous === 'background' && next === 'active';
}
