// Only a service runs this, never the app.

import { type CallerIntake, emptyCallerIntake, intakeValue } from './callerIntake';
import { type MissingIntake, missingUsefulIntake } from './callerIntakeCompletion';

/** What the assistant still has to do before it lets the caller go. */
export type CallerEnding =
  | { _tag: 'Capture'; missing: MissingIntake[]; readback?: string }
  | { _tag: 'Readback'; callback: string }
  | { _tag: 'Ready' };

/** Asks once for what is missing and reads the number back once; after that the caller may go. */
export function prepareCallerEnding({
  intake = emptyCallerIntake(0),
  captureAttempted,
  readbackAttempted,
}: {
  intake?: CallerIntake;
  captureAttempted: boolean;
  readbackAttempted: boolean;
}): CallerEnding {
  const missing = missingUsefulIntake(intake);
  const callback = readbackAttempted ? undefined : unconfirmedCallback(intake);
  if (!captureAttempted && !readbackAttempted && missing.length > 0) {
    return { _tag: 'Capture', missing, ...(callback && { readback: callback }) };
  }
  return callback ? { _tag: 'Readback', callback } : { _tag: 'Ready' };
}

/** A number that came with the call itself needs no reading back. */
function unconfirmedCallback(intake: CallerIntake): string | undefined {
  return intake.callbackConfirmed || intake.callbackSource === 'caller-id'
    ? undefined
    : intakeValue(intake, 'callback_number');
}
