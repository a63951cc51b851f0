import {
  type CallerIntake,
  type IntakeField,
  intakeIsUrgent,
  IntakeRejected,
  intakeValue,
} from './callerIntake';

export type MissingIntake = IntakeField | 'callback_confirmed';

const usefulFields = ['callback_number', 'reason'] as const;

/** What a full message still lacks. A field that the caller declined is answered. */
export function missingIntake(intake: CallerIntake): MissingIntake[] {
  const required: IntakeField[] = [
    'caller_name',
    'callback_number',
    'reason',
    'requested_action',
    'urgency',
    'best_time_to_reach',
  ];
  if (intakeIsUrgent(intake)) required.push('deadline');
  const missing: MissingIntake[] = required.filter((field) => !intake.fields[field]);
  if (intakeValue(intake, 'callback_number') !== undefined && !intake.callbackConfirmed) {
    missing.push('callback_confirmed');
  }
  return missing;
}

/** What a message lacks to be of any use: a number to call back and a reason to do so. */
export function missingUsefulIntake(intake: CallerIntake): MissingIntake[] {
  return usefulFields.filter((field) => !intakeValue(intake, field)?.trim());
}

/** What a submitted message lacks, by the measure under which it was submitted. */
export function missingSubmittedIntake(intake: CallerIntake): MissingIntake[] {
  return intake.completionBasis === 'caller-ended'
    ? missingUsefulIntake(intake)
    : missingIntake(intake);
}

export function submitIntake(intake: CallerIntake, submittedAt: number): CallerIntake {
  refuseMissing(missingIntake(intake));
  return intake.status === 'submitted' ? intake : submitted(intake, 'full-intake', submittedAt);
}

/** Keeps the message of a caller who hung up, when there is enough of it to be useful. */
export function completeEndedCallerIntake(intake: CallerIntake, submittedAt: number): CallerIntake {
  if (intake.status === 'submitted') return intake;
  refuseMissing(missingUsefulIntake(intake));
  return submitted(intake, 'caller-ended', submittedAt);
}

function refuseMissing(missing: readonly MissingIntake[]): void {
  if (missing.length > 0) {
    throw new IntakeRejected({ message: `Still missing: ${missing.join(', ')}.` });
  }
}

function submitted(
  intake: CallerIntake,
  completionBasis: CallerIntake['completionBasis'],
  submittedAt: number,
): CallerIntake {
  return { ...intake, status: 'submitted', completionBasis, submittedAt, updatedAt: submittedAt };
}
