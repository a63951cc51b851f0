import type { VoiceState, VoiceStatus } from './contract/voiceState';

/** A state of the phone's leg, for tests: they name the fields they are about. */
export function leg(status: VoiceStatus, fields: Partial<VoiceState> = {}): VoiceState {
  return { status, muted: false, ...fields };
}
