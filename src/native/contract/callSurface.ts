import { fieldsOf, isAmong } from './unchecked';
import { reportBadValue } from './violations';

/** The buttons that the call card outside the app can offer. */
export const callSurfaceActions = [
  'notNow',
  'listen',
  'join',
  'takeover',
  'reply:0',
  'reply:1',
] as const;
export type CallSurfaceActionId = (typeof callSurfaceActions)[number];

export const assistantProgressStages = ['answered', 'asked', 'needsYou', 'done'] as const;
export type AssistantProgressStage = (typeof assistantProgressStages)[number];

export type CallSurfaceTurn = {
  speaker: 'caller' | 'owner' | 'assistant' | 'unknown';
  speakerDisplayName: string;
  text: string;
  /** Minutes and seconds into the call, as "1:05". */
  at?: string;
};

/** What the call card shows. A field without a value is left out. */
export type CallSurfacePayload = {
  callId: string;
  requestId?: string;
  callerName: string;
  handledBy: 'owner' | 'assistant';
  stage: AssistantProgressStage;
  summary?: string;
  startedAt: number;
  actions: CallSurfaceActionId[];
  lineLabel?: string;
  lineKind?: 'work' | 'personal' | 'public' | 'travel' | 'other';
  accountLabel?: string;
  accountId?: string;
  accountInitial?: string;
  accountTone?: string;
  detail?: string;
  quote?: string;
  turns?: CallSurfaceTurn[];
  callerInitials: string;
  avatarTone?: number;
  unknownCaller?: true;
  groupLabel?: string;
  /** What the action "notNow" will do. */
  notNow?: string;
  transcriptCount?: number;
  replies?: readonly string[];
  outcome?: string;
  outcomeBy?: 'owner' | 'assistant' | 'caller';
  outcomeSettled?: true;
};

/** What the phone shows about a number that rings. */
export type CallerCard = {
  number: string;
  name: string;
  favourite?: true;
  group?: string;
  note?: string;
  noteAt?: number;
  /** When the number called in the last day, newest first. */
  rings?: number[];
};

/** A tap on the call card. No card of ours offers "sendToAssistant", but the module may send it. */
export type CallSurfaceAction = {
  id: string;
  action: CallSurfaceActionId | 'sendToAssistant';
  callId: string;
  requestId?: string;
  receivedAt: number;
};

export function parseCallSurfaceActionEvent(raw: unknown): CallSurfaceAction | null {
  const { id, action, callId, requestId, receivedAt } = fieldsOf(raw) ?? {};
  const known = action === 'sendToAssistant' || isAmong(callSurfaceActions, action);
  const timed = typeof receivedAt === 'number' && Number.isFinite(receivedAt) && receivedAt >= 0;
  if (isFilled(id) && isFilled(callId) && known && timed)
    return { id, action, callId, ...(isFilled(requestId) && { requestId }), receivedAt };
  reportBadValue('surface_action', raw);
  return null;
}

function isFilled(value: unknown): value is string {
  return typeof value === 'string' && value !== '';
}
