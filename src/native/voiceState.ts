/** What the phone's native module says of its call, as far as it is read yet. */
export type VoiceState = {
  status:
    | 'idle'
    | 'connecting'
    | 'ringing'
    | 'incoming'
    | 'reconnecting'
    | 'connected'
    | 'ended'
    | 'failed'
    | 'unknown';
  systemCallId?: string;
  /** Set when the app couldn't take its call out of the system's hands. */
  teardownError?: string;
};

const mayHaveCall: readonly VoiceState['status'][] = [
  'connecting',
  'ringing',
  'incoming',
  'reconnecting',
  'connected',
  'unknown',
];

/** The call that the phone's system still holds although the app has let go of it. */
export function retainedSystemCallId(state: VoiceState): string | null {
  if (!state.systemCallId || !state.teardownError || mayHaveCall.includes(state.status))
    return null;
  return state.systemCallId;
}
