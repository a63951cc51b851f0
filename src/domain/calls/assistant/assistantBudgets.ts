import { z } from 'zod';

import { clamp } from '../../base/clamp';
import { configuredWholeNumber } from '../../base/configuredNumber';

/** How long the assistant may stay on a call, by the role it plays there. */

export const AssistantRole = z.enum([
  'outbound-delegate',
  'outbound-task',
  'inbound-screening',
  'inbound-message-taker',
]);
export type AssistantRole = z.infer<typeof AssistantRole>;

/** How the assistant's part in a call ended. */
export const AssistantOutcome = z.enum([
  'ended_by_safety',
  'interrupted',
  'budget_reached',
  'caller_silent',
  'asked_to_call_back_later',
]);
export type AssistantOutcome = z.infer<typeof AssistantOutcome>;

/** How long an assistant call asked for from the app may last. */
export const assistantTaskMinutes = 60;
export const defaultMessageTakerBudgetSeconds = 2700;
export const defaultAssistantIdleSeconds = 120;
/** The assistant begins to wrap up this long before its budget ends. */
export const assistantWrapUpLeadMs = 60_000;

const defaultDelegatedSeconds = 300;
const leastMessageTakerSeconds = 60;
const idleSeconds = { least: 30, most: 600 };
/** Outbound calls end by themselves before the hard limit cuts them off. */
const hardLimitMarginMs = 30_000;

export function delegateMaxDurationSeconds(
  requestedMinutes: number | undefined,
  hardLimitSeconds: number,
): number {
  const requested =
    requestedMinutes === undefined ? defaultDelegatedSeconds : requestedMinutes * 60;
  return Math.min(hardLimitSeconds, requested);
}

export function messageTakerBudgetSeconds(
  configured: string | undefined,
  hardLimitSeconds: number,
): number {
  const budget = configuredWholeNumber(configured) ?? defaultMessageTakerBudgetSeconds;
  return clamp(budget, leastMessageTakerSeconds, hardLimitSeconds);
}

/** The silence after which an inbound role ends; outbound roles wait as long as their budget. */
export function assistantIdleLimitMs(
  role: AssistantRole,
  configured: string | undefined,
): number | undefined {
  if (isOutbound(role)) return undefined;
  const seconds = configuredWholeNumber(configured) ?? defaultAssistantIdleSeconds;
  return clamp(seconds, idleSeconds.least, idleSeconds.most) * 1000;
}

export function assistantBudgetEndsAt(part: {
  role: AssistantRole;
  startedAt: number;
  call: { maxDurationSeconds: number; createdAt: number };
  hardLimitSeconds: number;
  messageTakerSeconds: number;
}): number {
  const { role, startedAt, call, hardLimitSeconds, messageTakerSeconds } = part;
  if (!isOutbound(role)) return startedAt + messageTakerSeconds * 1000;
  return Math.min(
    startedAt + call.maxDurationSeconds * 1000,
    call.createdAt + hardLimitSeconds * 1000 - hardLimitMarginMs,
  );
}

/** What to do when the assistant's part cannot be resumed after a lost connection. */
export function assistantRecoveryFallback(role: AssistantRole): 'end_interrupted' | 'fail_open' {
  return isOutbound(role) ? 'end_interrupted' : 'fail_open';
}

function isOutbound(role: AssistantRole): boolean {
  return role === 'outbound-delegate' || role === 'outbound-task';
}
