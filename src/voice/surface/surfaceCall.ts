import {
  isTerminalCallStatus,
  ownerTakeoverAvailable,
  type CallJoinRequest,
  type LiveCallRecord,
} from '@/domain';
import type { AssistantProgressStage, CallSurfaceActionId } from '@/native';
import { assistantIsActive, ownerParticipations } from '@/presentation';

// Which call the card outside the app shows, and what the person ("actor") can do about it.

/** The action "reply:N" stands for entry N. */
export const surfaceReplies = ['Take a message', 'Call back later'] as const;

const unanswered: readonly string[] = ['offered', 'connecting', 'uncertain'];

export function assistantTakesReplies(call: LiveCallRecord): boolean {
  return assistantIsActive(call);
}

export function callSurfaceHandledBy(call: LiveCallRecord): 'owner' | 'assistant' {
  return ownerParticipations.has(call.participation) ? 'owner' : 'assistant';
}

/** The request to join that still waits for this person. */
export function surfaceRequest(
  { assistance }: LiveCallRecord,
  actor: string,
): CallJoinRequest | undefined {
  if (!assistance || assistance.phase === 'ended') return undefined;
  return assistance.requests.find((one) => one.actor === actor && unanswered.includes(one.status));
}

export function surfaceStage(call: LiveCallRecord, actor: string): AssistantProgressStage {
  const over = isTerminalCallStatus(call.status) || call.assistance?.phase === 'ended';
  if (over || call.assistantOutcome) return 'done';
  if (surfaceRequest(call, actor) || call.takeover?.requestedBy === 'assistant') return 'needsYou';
  return call.intake ? 'asked' : 'answered';
}

export function surfaceActions(call: LiveCallRecord, actor: string): CallSurfaceActionId[] {
  if (call.participation === 'owner_active' || surfaceStage(call, actor) === 'done') return [];
  if (surfaceRequest(call, actor)) return ['notNow', 'listen', 'join'];
  if (call.takeover || !assistantTakesReplies(call)) return [];
  return ownerTakeoverAvailable(call) ? ['reply:0', 'reply:1', 'takeover'] : ['reply:0', 'reply:1'];
}

/** Of the assistant's live calls: one that needs this person, else the active one, else the newest. */
export function chooseSurfaceCall(
  calls: readonly LiveCallRecord[],
  actor: string,
  activeCallId: string | undefined,
): LiveCallRecord | undefined {
  const live = calls.filter((call) => !isTerminalCallStatus(call.status) && hasAssistant(call));
  return (
    live.find((call) => surfaceStage(call, actor) === 'needsYou') ??
    live.find(({ id }) => id === activeCallId) ??
    live.toSorted((one, other) => other.createdAt - one.createdAt)[0]
  );
}

function hasAssistant({ mode, assistantJoined, assistantStatus }: LiveCallRecord): boolean {
  const isThere = assistantJoined || assistantStatus === 'active' || assistantStatus === 'joining';
  return mode === 'delegate' || isThere;
}
