import {
  callChannelLabel,
  callerTrustNote,
  conversationPersonName,
  ringsTodayWording,
  type CallerTrustNote,
  type SyncedCall,
} from '@/domain';
import { activeVoiceCallKey, isProvisionalVoiceCall, type ActiveCall } from '@/native';
import {
  audioRoutePresentation,
  callClockTiming,
  callerFacts,
  callIdentity,
  callRecording,
  callRequest,
  callStage,
  createTurnCache,
  joinPresent,
  legIsUp,
  pinnedFacts,
  statedCallerName,
  transcriptState,
  type AudioRoutePresentation,
  type CallIdentity,
  type CallLine,
  type CallRequest,
  type CallStage,
  type LiveRecording,
  type PinnedFacts,
  type TranscriptState,
  type TranscriptTurn,
  type TurnCache,
} from '@/presentation';
import { noteWording, type CallerBackground } from './callerBackground';

export type AssistantPresence = 'add' | 'joining' | 'on';

/** What is known of the caller beyond a name. */
export type CallContext = {
  history?: string;
  note?: string;
  facts: string[];
  trust?: CallerTrustNote;
};

/** The active call as the call screen shows it. The screen reads nothing else of the phone. */
export type CallView = {
  /** Stays the same when the service's record replaces a provisional call. */
  key: string;
  channelLabel?: string;
  stage: CallStage;
  voiceStatus: ActiveCall['voiceStatus'];
  /** The active call under its synced record. */
  call: ActiveCall;
  remoteName: string;
  identity: CallIdentity;
  line: CallLine;
  startedAt: number;
  recording: LiveRecording;
  turns: readonly TranscriptTurn[];
  transcript: TranscriptState;
  request?: CallRequest;
  pinned?: PinnedFacts;
  context: CallContext;
  /** The assistant would help this contact, not only take a message. */
  handled: boolean;
  /** The assistant would take this call if the owner declines it. */
  assistantTakesOver: boolean;
  /** The assistant places this call for the owner. */
  assistantTask: boolean;
  failed: boolean;
  /** Absent for a call of another account than the one shown. */
  conversation?: { number: string; lineId: string; callId?: string };
  muted: boolean;
  held: boolean;
  micClosed: boolean;
  keypadUnavailable?: string;
  audio: AudioRoutePresentation;
  voiceError?: string;
  voiceWarning?: string;
  endUnconfirmed?: boolean;
  playback?: ActiveCall['voicePlayback'];
  mediaRecovery?: ActiveCall['voiceMediaRecovery'];
  assistant: AssistantPresence;
};

export type CallViewInput = {
  active: ActiveCall;
  record?: SyncedCall;
  /** Who "you" are among the people that the assistant asks. */
  actor: string;
  speaker: boolean;
  line: CallLine;
  contactDetail?: string;
  caller?: CallerBackground;
  turns?: TurnCache;
};

const sharedTurns = createTurnCache();

export function buildCallView(input: CallViewInput): CallView {
  const { active, record, actor, caller, turns = sharedTurns } = input;
  const { voiceStatus, voiceConnectedAt } = active;
  const call = mergedCall(active, record);
  const stage = callStage(call, actor, voiceStatus, voiceConnectedAt);
  const clock = callClockTiming(call);
  const outgoing = call.direction === 'outgoing';
  const channelLabel = callChannelLabel(call);
  const identity = callIdentity(active.name, active.destination, input.contactDetail, {
    groups: caller?.groups,
    intake: call.intake,
    objective: outgoing ? call.objective : undefined,
  });
  const statedName = identity.caller === 'unknown' ? statedCallerName(call.intake) : '';
  const remoteName =
    statedName || conversationPersonName({ callNames: [active.name], number: active.destination });
  const inRoom = call.transport === 'room';

  return {
    key: activeVoiceCallKey(active),
    channelLabel,
    stage,
    voiceStatus,
    call,
    remoteName,
    identity: { ...identity, subtitle: joinPresent([channelLabel, identity.subtitle]) },
    line: input.line,
    startedAt: clock.startedAt,
    recording: callRecording(call),
    turns: turns({
      segments: call.transcriptSegments,
      transcript: call.transcript,
      ownerName: call.ownerDisplayName,
      remoteName,
      statedName: record?.statedName ?? record?.name,
      live: stage !== 'ended',
      clockOffsetMs: clock.offsetMs,
      playbackOffsetMs: clock.playbackOffsetMs,
    }),
    transcript: transcriptState(call),
    request: callRequest(call, actor, voiceStatus),
    pinned: pinnedFacts(call, actor, statedName !== ''),
    context: {
      ...backgroundOf(call, identity, caller),
      facts: callerFacts(call, statedName !== ''),
    },
    handled: identity.caller === 'contact' && caller?.handled === true,
    assistantTakesOver: !caller?.assistantOff,
    assistantTask: outgoing && call.mode === 'delegate',
    failed: voiceStatus === 'failed' || call.status === 'failed',
    conversation: caller?.shownAccount ? conversationOf(active, call) : undefined,
    muted: active.muted ?? false,
    held: active.held ?? false,
    micClosed: stage === 'listening' || stage === 'introducing',
    keypadUnavailable: inRoom ? 'The keypad is not available on this call yet.' : undefined,
    audio: audioRoutePresentation({ ...active.voiceAudio, speaker: input.speaker }),
    voiceError: active.voiceError,
    voiceWarning: active.voiceWarning,
    endUnconfirmed: active.endUnconfirmed,
    playback: active.voicePlayback,
    mediaRecovery: active.voiceMediaRecovery,
    assistant: assistantPresence(call),
  };
}

/**
 * The owner is asked to join, has not answered, and hears nothing of the call. For a moment after
 * the answer the call's record still has the question.
 */
export function awaitsOwner({ stage, request, voiceStatus }: CallView): boolean {
  const open = request?.status === 'ringing' || request?.status === 'offered';
  return stage === 'request' && open && !legIsUp(voiceStatus);
}

/** The record wins, but a field that it holds as undefined says nothing. */
function mergedCall(active: ActiveCall, record: SyncedCall | undefined): ActiveCall {
  const said = Object.entries(record ?? {}).filter(([, value]) => value !== undefined);
  return { ...active, ...Object.fromEntries(said) };
}

function backgroundOf(call: ActiveCall, identity: CallIdentity, caller?: CallerBackground) {
  const { direction, stirShaken } = call;
  const { ringsToday, note } = (direction === 'incoming' && caller) || {};
  return {
    history: ringsToday ? ringsTodayWording(ringsToday) : undefined,
    note: note && noteWording(note, identity, Date.now()),
    trust:
      callerTrustNote({
        ...stirShaken,
        direction,
        caller: identity.caller,
        earlierCalls: caller?.earlierCalls,
      }) ?? undefined,
  };
}

function conversationOf(active: ActiveCall, { id }: ActiveCall): CallView['conversation'] {
  const callId = isProvisionalVoiceCall(active) ? undefined : id;
  return { number: active.destination, lineId: active.lineId, ...(callId && { callId }) };
}

function assistantPresence({ assistantJoined, assistantStatus }: ActiveCall): AssistantPresence {
  if (assistantStatus === 'joining') return 'joining';
  return assistantJoined && assistantStatus === 'active' ? 'on' : 'add';
}
