/*
 * Binds the buttons of the call screen to the phone's actions for one view. The call id, recording
 * state and request are captured when the actions are built, so a changed view needs a new set. An
 * open invitation turns join and "not now" into replies to it; without one they answer or end the
 * call.
 */
import type { CallActions, CallJoinAction } from '@/voice';
import type { CallView } from './callView';

/** Every button of the call screen ends in one of these. Each fails with one sentence. */
export type CallViewActions = {
  toggleRecording(): Promise<void>;
  mute(): Promise<void>;
  toggleSpeaker(): Promise<void>;
  selectAudio(endpointId: string): Promise<void>;
  end(): Promise<void>;
  digit(digit: string): Promise<void>;
  answer(): Promise<void>;
  addAssistant(): Promise<void>;
  join(): Promise<void>;
  listen(): Promise<void>;
  notNow(): Promise<void>;
  reply(text: string): Promise<void>;
  retryAudio(): Promise<void>;
  retryMicrophone(): Promise<void>;
};

export function callViewActions(
  { call, recording, request }: CallView,
  phone: Omit<CallActions, 'speaker'>,
): CallViewActions {
  const invitation = request?.kind === 'invitation' ? request : undefined;
  // Listening has no fallback, so without a request id it rejects here and nothing is sent. A
  // missing revision is sent as 0.
  async function respond(answer: CallJoinAction) {
    if (!invitation?.requestId) throw new Error('This invitation has ended.');
    await phone.respondCallJoin(call.id, invitation.requestId, answer, invitation.revision ?? 0);
  }
  return {
    // Sends the wanted state, not a flip, so two presses on the same view ask for the same thing.
    toggleRecording: () => phone.setCallRecording(call.id, !recording.enabled),
    mute: () => phone.muteCall(),
    toggleSpeaker: () => phone.speakerCall(),
    selectAudio: (endpointId) => phone.selectAudioEndpoint(endpointId),
    end: () => phone.endCall(),
    digit: (digit) => phone.sendDigit(digit),
    answer: () => phone.answerCall(),
    addAssistant: () => phone.addAssistant(),
    join: () => (invitation ? respond('join') : phone.answerCall()),
    listen: () => respond('listen'),
    notNow: () => (invitation ? respond('handle') : phone.endCall()),
    reply: (text) => phone.sendAssistantReply(call.id, text),
    retryAudio: () => phone.retryVoicePlayback(),
    retryMicrophone: () => phone.retryVoiceMedia(),
  };
}
