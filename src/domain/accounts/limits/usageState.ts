/*
 * Defines the stored shape of an account's usage ledger and the limits it is held against. The
 * ledger keeps call and message attempts, number reservations and assistant reservations side by
 * side, and may carry an override of the limits. A ledger starts out from emptyAccountUsage, and
 * effectiveLimits picks the limits that apply to it. Nothing here counts usage or compares it with
 * a limit.
 */
import { z } from 'zod';
import { textLimit } from '../../base/textLimit';

/** Null is no limit. */
const Limit = z.int().min(1).max(1_000_000).nullable();

/**
 * Each key must be present: a limit is lifted with null, while leaving its key out fails the
 * parse.
 */
export const AccountLimitValues = z.object({
  /** Held or on order at once. */
  numbers: Limit,
  callsPerHour: Limit,
  messagesPerHour: Limit,
  assistantMinutesPerDay: Limit,
});
export type AccountLimitValues = z.infer<typeof AccountLimitValues>;

export const defaultAccountLimits: AccountLimitValues = {
  numbers: 2,
  callsPerHour: 60,
  messagesPerHour: 120,
  assistantMinutesPerDay: 60,
};

/** Replaces the defaults whole. */
export const AccountLimitOverride = z.object({
  limits: AccountLimitValues,
  reason: z.string().min(1).check(textLimit(500)),
  changedAt: z.number(),
});
export type AccountLimitOverride = z.infer<typeof AccountLimitOverride>;

const UsageAttempt = z.object({
  key: z.string(),
  fingerprint: z.string(),
  operation: z.enum(['call', 'message']),
  at: z.number(),
});
export type UsageAttempt = z.infer<typeof UsageAttempt>;

const NumberReservation = z.object({ key: z.string(), number: z.string(), confirmed: z.boolean() });
export type NumberReservation = z.infer<typeof NumberReservation>;

const AssistantReservation = z.object({
  key: z.string(),
  at: z.number(),
  expiresAt: z.number(),
  reservedMs: z.number(),
  startedAt: z.number().optional(),
  stopRequestedAt: z.number().optional(),
  completedAt: z.number().optional(),
  /** Until it is there, the whole reserved time counts as used. */
  chargedMs: z.number().optional(),
  providers: z.array(z.object({ id: z.string(), closed: z.boolean() })).optional(),
});
export type AssistantReservation = z.infer<typeof AssistantReservation>;

/** The ledger of one paying account. */
export const AccountUsageState = z.object({
  attempts: z.array(UsageAttempt),
  initializedResources: z.array(z.string()),
  dailyInitializedResources: z.array(z.string()).optional(),
  numbers: z.array(NumberReservation),
  assistants: z.array(AssistantReservation),
  override: AccountLimitOverride.optional(),
  smsReplyChecks: z.array(z.number()).optional(),
});
export type AccountUsageState = z.infer<typeof AccountUsageState>;

/**
 * A function, so that each ledger gets arrays of its own to change.
 */
export const emptyAccountUsage = (): AccountUsageState => ({
  attempts: [],
  initializedResources: [],
  numbers: [],
  assistants: [],
});

/**
 * The two sets are not merged field by field: an override with null numbers means no limit on
 * numbers, not the default 2.
 */
export const effectiveLimits = ({ override }: AccountUsageState): AccountLimitValues =>
  override?.limits ?? defaultAccountLimits;
