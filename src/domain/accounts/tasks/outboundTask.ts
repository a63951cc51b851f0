// Only a service runs this, never the app.

import { z } from 'zod';
import { E164Number } from '../../base/e164';
import { taggedError } from '../../base/taggedError';
import { textLimit } from '../../base/textLimit';

export const liveTaskStatuses = ['dialing', 'ringing', 'in_call', 'wrapping_up'] as const;
export const terminalTaskStatuses = [
  'completed',
  'failed',
  'canceled',
  'no_answer',
  'busy',
  'voicemail',
  'interrupted',
] as const;

/** A task is "queued" before its first call and between its attempts. */
export type OutboundTaskStatus =
  | 'queued'
  | (typeof liveTaskStatuses)[number]
  | (typeof terminalTaskStatuses)[number];

export type TaskPhase = 'ivr' | 'on_hold' | 'with_human';
export type TaskEndOutcome = 'completed' | 'failed' | 'voicemail' | 'unreachable' | 'refused';

/** The assistant's own verdict. */
export type TaskEnd = { outcome: TaskEndOutcome; reason: string };

export type TaskAttempt = {
  callId: string;
  answeredAt?: number;
  status?: string;
  endedAt?: number;
};

export type TaskTimings = {
  holdMs: number;
  holdStartedAt?: number;
  humanAt?: number;
  answeredAt?: number;
  endedAt?: number;
};

/** Whom the assistant says it calls for. */
export const ResponsibleParty = z.object({
  name: z.string().min(1).check(textLimit(80)),
  callbackNumber: E164Number.optional(),
});
export type ResponsibleParty = z.infer<typeof ResponsibleParty>;

/** A call that the assistant makes for an API client, with its attempts. */
export type OutboundTask = {
  id: string;
  createdAt: number;
  updatedAt: number;
  createdByApiKey?: string;
  context?: string;
  resultSchema?: unknown;
  language?: string;
  /** `maxAttempts` counts the first one too. */
  retry?: { maxAttempts: number; backoffMinutes: number };
  lineId: string;
  destination: string;
  objective: string;
  /** Their values are secrets, and are never kept here. */
  disclosures: { key: string; description: string }[];
  maxDurationSeconds: number;
  voicemailPolicy: 'hang_up' | { leaveMessage: string };
  dtmfAllowed: boolean;
  responsibleParty: Required<ResponsibleParty>;
  startDeadlineAt: number;
  status: OutboundTaskStatus;
  attempts: TaskAttempt[];
  facts: Record<string, string>;
  resultStatus: 'pending' | 'complete';
  timings: TaskTimings;
  phase?: TaskPhase;
  nextAttemptAt?: number;
  failure?: string;
  cancelRequestedAt?: number;
  end?: TaskEnd;
};

export class OutboundTaskRejected extends taggedError('OutboundTaskRejected')<{
  status: 400 | 403 | 409;
  message: string;
}> {}
