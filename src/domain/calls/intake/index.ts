export { prepareCallerEnding, type CallerEnding } from './callerEnding';
export { callerRequestedFollowUp, type CallerFollowUpRequest } from './callerFollowUpRequest';
export {
  CallerIntake,
  emptyCallerIntake,
  IntakeAlreadySubmitted,
  IntakeField,
  intakeFields,
  intakeIsUrgent,
  IntakeNotSubmitted,
  IntakeRejected,
  intakeUrgency,
  IntakeUrgency,
  intakeValue,
  type CarriedIntake,
  type IntakeEntry,
} from './callerIntake';
export {
  completeEndedCallerIntake,
  missingIntake,
  missingSubmittedIntake,
  missingUsefulIntake,
  submitIntake,
  type MissingIntake,
} from './callerIntakeCompletion';
export { amendIntakeField, recordIntakeField, type IntakeFieldInput } from './callerIntakeFields';
export {
  intakeDetailsQuote,
  retainCallerMessageProgress,
  retainUnrecordedCallerMessage,
  type CallerWords,
} from './callerMessageWords';
