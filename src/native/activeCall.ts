import type { SyncedCall } from '@/domain';
import type { AudioEndpoint, VoiceStatus } from './contract/voiceState';

export type VoiceAudio = { current?: AudioEndpoint; endpoints: AudioEndpoint[] };

/** The call that this device's leg belongs to: the service's record with what the phone knows. */
export type ActiveCall = SyncedCall & {
  /** An outgoing call shows "ringing" until the service says that the other side answered. */
  voiceStatus?: VoiceStatus;
  voiceConnectedAt?: number;
  muted?: boolean;
  /** The phone is on another call, and neither side of this one hears the other. */
  held?: boolean;
  voiceError?: string;
  voiceWarning?: string;
  voiceAudio?: VoiceAudio;
  /** Android's module reports neither of these two; the call's preview shows them. */
  voicePlayback?: { status: 'playing' | 'blocked' | 'failed'; error?: string };
  voiceMediaRecovery?: { status: 'required' | 'retrying'; message: string };
  /** Names the leg, also once the service's record has replaced a provisional one. */
  voiceKey?: string;
  /** Made from the phone's state alone: the service's record has not come yet. */
  provisional?: boolean;
  endUnconfirmed?: boolean;
};

export const provisionalIdPrefix = 'native:';

export function isProvisionalVoiceCall(call: Pick<ActiveCall, 'id' | 'provisional'>): boolean {
  return call.provisional === true || call.id.startsWith(provisionalIdPrefix);
}

/** What screens know the active call by: it stays the same when the service's record arrives. */
export function activeVoiceCallKey(call: Pick<ActiveCall, 'id' | 'voiceKey'>): string {
  return call.voiceKey ?? call.id;
}
