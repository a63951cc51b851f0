/*
 * Binds one drawn view of the phone to the actions its screens can call. Most methods hand the
 * context to a module for placing, joining or ending, or go straight to the device's voice leg,
 * and many are wrapped in an observed operation. The commands below that talk to the service first
 * require a connection, then post under a guard that compares the view's account with the current
 * one. The read that follows is not awaited, so its failure can't undo a command that succeeded.
 */
import type { SyncedCall } from '@/domain';
import { isProvisionalVoiceCall } from '@/native';
import { observeOperation } from '@/telemetry';
import { deliverAssistantReply } from './assistantReply';
import { post } from './callRequests';
import { accountGuard, isCurrentAccount, type CallActionContext } from './context';
import * as leg from './device/voiceLeg';
import { getVoiceState } from './device/voiceStore';
import { endCall } from './ending/endCall';
import type { CallJoinAction } from './joining/answerJoinRequest';
import { inviteAssistant, switchRecording, type CallRoad } from './inCallCommands';
import { moveCallHere, requestOwnerTakeover, respondCallJoin } from './joining/enterCall';
import type { ActionGuard } from './joining/ownerRoom';
import { DEFAULT_CALL_CAPTURE, type PlacedCall } from './placing/callOrder';
import { callCommands, placeCall } from './placing/placeCall';
import { settleSentCalls } from './placing/remoteCall';
import { ignoreFailure } from './settlement';

export type CallActions = {
  /** With a brief the assistant calls. Gives nothing when the owner ended the call during its setup. */
  placeCall(
    destination: string,
    objective?: string,
    capture?: boolean,
    recordAudio?: boolean,
    lineId?: string,
    ownerDelivery?: 'cellular',
  ): Promise<PlacedCall | null>;
  /** Tells what became of the assistant's calls that the app was closed upon. */
  settleSentCalls(tell: Parameters<typeof settleSentCalls>[2]): Promise<void>;
  answerCall(): Promise<void>;
  endCall(): Promise<void>;
  respondCallJoin(
    callId: string,
    requestId: string,
    action: CallJoinAction,
    revision: number,
    guard?: ActionGuard,
  ): Promise<void>;
  requestOwnerTakeover(callId: string): Promise<unknown>;
  moveCallHere(callId: string): Promise<SyncedCall>;
  addAssistant(): Promise<void>;
  sendAssistantReply(callId: string, text: string): Promise<void>;
  setCallRecording(callId: string, enabled: boolean): Promise<void>;
  muteCall(): Promise<void>;
  /**
   * The value from when the actions were built. It does not change in place, so speakerCall needs
   * actions built anew after each change.
   */
  speaker: boolean;
  speakerCall(): Promise<void>;
  selectAudioEndpoint(endpointId: string): Promise<void>;
  sendDigit(digit: string): Promise<void>;
  requestCallNotifications(): Promise<boolean>;
  /** Tries again to end a call that Android has kept. */
  retrySystemCallEnd(): Promise<void>;
  retryVoicePlayback(): Promise<void>;
  retryVoiceMedia(): Promise<void>;
};

/** Everything that the personal phone can do with a call. */
export function callActions(context: CallActionContext): CallActions {
  return {
    // Defaults also apply where undefined is passed, so a caller can skip `capture` or `lineId`
    // and still name a later argument. The chosen line is the one selected when this view was
    // drawn.
    placeCall: (
      destination,
      objective,
      capture = DEFAULT_CALL_CAPTURE,
      recordAudio,
      lineId = context.selectedLineId,
      ownerDelivery,
    ) =>
      observeOperation('place_call', () =>
        placeCall(context, { lineId, destination, objective, capture, recordAudio, ownerDelivery }),
      ),
    settleSentCalls: (tell) => settleSentCalls(callCommands(context), context.readWorkspace, tell),
    answerCall: () => observeOperation('answer_call', () => leg.answerVoice()),
    endCall: () => observeOperation('end_call', () => endCall(context)),
    respondCallJoin: (callId, requestId, action, revision, guard) =>
      respondCallJoin(context, { callId, requestId, action, revision }, guard),
    requestOwnerTakeover: (callId) =>
      observeOperation('owner_takeover', () => requestOwnerTakeover(context, callId)),
    moveCallHere: (callId) => moveCallHere(context, callId),
    addAssistant: () => observeOperation('assistant_join', () => addAssistant(context)),
    sendAssistantReply: (callId, text) => sendAssistantReply(context, callId, text),
    setCallRecording: (callId, enabled) => setCallRecording(context, callId, enabled),
    muteCall: leg.toggleVoiceMute,
    speaker: context.speaker,
    // Asks for the opposite of the drawn value, but stores what the leg gives back, so the button
    // follows the route reported and not the one wished for.
    speakerCall: async () => context.setSpeaker(await leg.selectSpeakerRoute(!context.speaker)),
    selectAudioEndpoint: leg.selectVoiceAudioEndpoint,
    sendDigit: leg.sendDigit,
    async requestCallNotifications() {
      const granted = await leg.requestCallNotificationPermission();
      // Asked for after a refusal as well as a grant, and only once the owner has answered the
      // prompt.
      context.tracker.requestPresence?.();
      return granted;
    },
    // Observed under the same name as endCall, so both count as one operation.
    retrySystemCallEnd: () => observeOperation('end_call', () => retrySystemCallEnd(context)),
    retryVoicePlayback: leg.retryVoicePlayback,
    retryVoiceMedia: leg.retryVoiceMedia,
  };
}

/**
 * Does nothing without an active call. The call is taken before the first wait, so the invitation
 * goes to the one that was shown at the tap even if another is shown by the time the answer comes.
 */
async function addAssistant(context: CallActionContext): Promise<void> {
  const call = context.visibleActiveCall;
  if (!call) return;
  // Comes before the connection check, so a call that is still syncing gives this sentence even
  // while the service is out of reach.
  if (isProvisionalVoiceCall(call))
    throw new Error('Call details are still syncing. Try adding the assistant again.');
  context.requireConnection();
  await inviteAssistant(callRoad(context), call.id);
  void context.refresh().catch(ignoreFailure);
}

/**
 * The connection is required before the reply begins, so a refusal leaves no pending command
 * behind. Where the call has no record yet, its transcript counts as empty, and a repeat of the
 * same words keeps its request id.
 */
async function sendAssistantReply(context: CallActionContext, callId: string, text: string) {
  const { pending, accountId, data, refresh } = context;
  context.requireConnection();
  await deliverAssistantReply({
    pending,
    accountId,
    callId,
    call: data.calls.find(({ id }) => id === callId),
    text,
    // The guard goes with each post, so a request that is sent again after a lost answer is
    // checked against the current account again.
    post: (body) => post('/v1/calls/assistant-reply', body, accountGuard(context)),
    refresh,
  });
}

async function setCallRecording(context: CallActionContext, callId: string, enabled: boolean) {
  // Stays outside the try: when nothing could be sent, nothing can have switched, and no read is
  // needed.
  context.requireConnection();
  try {
    await switchRecording(callRoad(context), callId, enabled);
  } finally {
    // Also a request that failed may have switched it, and the screen must not guess.
    void context.refresh().catch(ignoreFailure);
  }
}

/**
 * Gives the in-call commands the context with a `post` that already carries the account guard. The
 * spread copies the reference object of the current account and not its value, so the guard sees
 * later changes: a view of "maya" throws once "noah" is current.
 */
function callRoad(context: CallActionContext): CallRoad {
  const guard = accountGuard(context);
  return { ...context, post: (path, body) => post(path, body, guard) };
}

async function retrySystemCallEnd(context: CallActionContext): Promise<void> {
  // The state is read twice: here for the id of the call that was kept, and after the retry for
  // what came of it. If the retry itself throws, the error goes to the caller and the shown one
  // stays.
  const { systemCallId } = await getVoiceState();
  if (!systemCallId) throw new Error('The call is no longer available.');
  await leg.retrySystemCallEnd(systemCallId);
  const state = await getVoiceState();
  // The account may have changed during the waits, and its view must not get an error about
  // another account's call.
  if (!isCurrentAccount(context)) return;
  // A state without an error clears the sentence left by an earlier attempt.
  context.setError(state.error ?? null);
}
