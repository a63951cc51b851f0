import { z } from 'zod';

import { isPlainObject } from '../../base/plainObject';
import { taggedError } from '../../base/taggedError';

/** What a caller is asked, in the order in which their message is shown. */
export const intakeFields = [
  'caller_name',
  'organization',
  'relationship_claim',
  'callback_number',
  'reason',
  'details',
  'urgency',
  'deadline',
  'requested_action',
  'best_time_to_reach',
] as const;

export const IntakeField = z.enum(intakeFields);
export type IntakeField = z.infer<typeof IntakeField>;

export const IntakeUrgency = z.enum(['low', 'normal', 'high', 'emergency']);
export type IntakeUrgency = z.infer<typeof IntakeUrgency>;

/** What the caller said, or that they would not say. */
const IntakeEntry = z.union([
  z.object({ value: z.string() }),
  z.object({ declined: z.literal(true) }),
]);
export type IntakeEntry = z.infer<typeof IntakeEntry>;

/** The message that the assistant takes from a caller. */
export const CallerIntake = z.object({
  source: z.literal('caller'),
  status: z.enum(['collecting', 'submitted']),
  completionBasis: z.enum(['full-intake', 'caller-ended']).optional(),
  fields: z.record(z.string(), IntakeEntry),
  toolRecordedContent: z.boolean().optional(),
  /** The fields that the assistant recorded itself. */
  toolRecordedFields: z.array(IntakeField).optional(),
  /** The caller's own words that were last copied into the details. */
  sourceWords: z.string().optional(),
  /** The caller agreed to the callback number when it was read back. */
  callbackConfirmed: z.boolean().optional(),
  callbackSource: z.enum(['caller-id', 'spoken']).optional(),
  updatedAt: z.number(),
  submittedAt: z.number().optional(),
  amendedAt: z.number().optional(),
});
export type CallerIntake = z.infer<typeof CallerIntake>;

/** The refusals of the intake speak to the assistant: each says what to do instead. */
export class IntakeRejected extends taggedError('IntakeRejected')<{ message: string }> {}
export class IntakeAlreadySubmitted extends taggedError('IntakeAlreadySubmitted')<{
  message: string;
}> {}
export class IntakeNotSubmitted extends taggedError('IntakeNotSubmitted')<{ message: string }> {}

export function emptyCallerIntake(updatedAt: number): CallerIntake {
  return { source: 'caller', status: 'collecting', fields: {}, updatedAt };
}

/** What the caller said for a field; nothing when they were not asked or declined. */
export function intakeValue(
  intake: { fields: Record<string, unknown> } | undefined,
  field: IntakeField,
): string | undefined {
  const entry = intake?.fields[field];
  return isPlainObject(entry) && typeof entry.value === 'string' ? entry.value : undefined;
}

/** An intake as a call's record carries it, which leaves most of it undecoded. */
export type CarriedIntake = { fields: Record<string, unknown>; callbackConfirmed?: unknown };

export function intakeUrgency(intake: CallerIntake): IntakeUrgency | undefined {
  return IntakeUrgency.safeParse(intakeValue(intake, 'urgency')).data;
}

export function intakeIsUrgent(intake: CallerIntake): boolean {
  const urgency = intakeUrgency(intake);
  return urgency === 'high' || urgency === 'emergency';
}
