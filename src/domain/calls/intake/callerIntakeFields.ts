/*
 * Turns one answer of the caller into a new state of the message. Recording and amending differ
 * only in the status they demand; both then go through applyField, which checks the answer and
 * keeps the source and confirmation of the callback number in step with it. The message passed in
 * is copied rather than changed, and a refusal is thrown, so the caller still holds the earlier
 * state.
 */
import { numberCharacters } from '../../base/phoneNumbers';
import { cutText } from '../../base/texts';
import { resolveCallerNumber } from '../../contacts/numberResolution';
import {
  type CallerIntake,
  IntakeAlreadySubmitted,
  type IntakeEntry,
  IntakeField,
  IntakeNotSubmitted,
  IntakeRejected,
  intakeValue,
  IntakeUrgency,
} from './callerIntake';

const longestValue = 500;

export type IntakeFieldInput = {
  intake: CallerIntake;
  /** An intake field, or "callback_confirmed" for the answer to reading the number back. */
  field: string;
  /**
   * Anything but a string is treated as an empty answer.
   */
  value: unknown;
  declined: boolean;
  /** The number the call came from. */
  callerNumber?: string;
  lineCountry?: string;
  now: number;
};

/** Puts what the caller said, or declined to say, into a message that is still being taken. */
export function recordIntakeField(input: IntakeFieldInput): CallerIntake {
  if (input.intake.status === 'submitted') {
    throw new IntakeAlreadySubmitted({
      message: "The message was already submitted, so its details can't be recorded over.",
    });
  }
  return applyField(input);
}

/** Changes a submitted message during the same call. */
export function amendIntakeField(input: IntakeFieldInput): CallerIntake {
  if (input.intake.status !== 'submitted') {
    throw new IntakeNotSubmitted({
      message: 'The message has not been submitted yet, so record the detail instead.',
    });
  }
  const amended = applyField(input);
  // An amendment that changes no answer returns the message it was given, so amendedAt marks real
  // changes only.
  return sameAnswers(amended, input.intake) ? input.intake : { ...amended, amendedAt: input.now };
}

/**
 * Leaves out the times, because applyField sets updatedAt even for a repeated answer. Comparing as
 * JSON depends on key order, which holds here since overwriting an existing field keeps its place.
 */
function sameAnswers(one: CallerIntake, other: CallerIntake): boolean {
  return (
    one.callbackConfirmed === other.callbackConfirmed &&
    one.callbackSource === other.callbackSource &&
    JSON.stringify(one.fields) === JSON.stringify(other.fields)
  );
}

function applyField(input: IntakeFieldInput): CallerIntake {
  const { intake, declined, now } = input;
  const value = typeof input.value === 'string' ? cutText(input.value.trim(), longestValue) : '';
  // This has to come before the field check, which would refuse it as no intake field. The
  // declined flag plays no part in it.
  if (input.field === 'callback_confirmed') return confirmCallback(intake, value, now);

  const field = IntakeField.safeParse(input.field).data;
  if (!field) throw new IntakeRejected({ message: 'That is not an intake field.' });
  // A declined answer skips acceptedValue, so it may come with an empty value.
  const entry: IntakeEntry = declined
    ? { declined: true }
    : { value: acceptedValue(field, value, input) };
  const changed = { ...intake, fields: { ...intake.fields, [field]: entry }, updatedAt: now };
  if (field !== 'callback_number') return changed;

  const callbackSource = !declined && isCallerId(value) ? 'caller-id' : 'spoken';
  // Read from the changed message to compare the stored form: on a US line "(202) 555-0123" equals
  // an earlier "+12025550123" and keeps its confirmation.
  const number = intakeValue(changed, field);
  // A declined number has no value. Without the undefined check, declining twice would look like
  // the same number and keep a confirmation.
  if (number !== undefined && number === intakeValue(intake, field)) {
    return { ...changed, callbackSource };
  }
  // The confirmation belonged to the previous number, so the flag is removed and missingIntake
  // asks for it again.
  const { callbackConfirmed: _, ...unconfirmed } = changed;
  return { ...unconfirmed, callbackSource };
}

function confirmCallback(intake: CallerIntake, answer: string, now: number): CallerIntake {
  if (intakeValue(intake, 'callback_number') === undefined) {
    throw new IntakeRejected({ message: 'Record the callback number first.' });
  }
  // The whole answer must be one of these words, in any case. Every other answer, an empty one
  // included, takes the path below and removes the number.
  if (/^(?:yes|true|confirmed)$/i.test(answer)) {
    return { ...intake, callbackConfirmed: true, updatedAt: now };
  }
  // The number was wrong, so it has to be asked for again.
  const { callback_number: _, ...fields } = intake.fields;
  return { ...intake, fields, callbackConfirmed: false, updatedAt: now };
}

function acceptedValue(field: IntakeField, value: string, input: IntakeFieldInput): string {
  // The value was trimmed before, so white space alone is refused here too.
  if (value === '') throw new IntakeRejected({ message: 'Record what the caller said.' });
  if (field === 'urgency') return acceptedUrgency(value);
  if (field === 'callback_number') return acceptedCallback(value, input);
  return value;
}

function acceptedUrgency(value: string): string {
  // Lower-cased first, so "High" is accepted and stored as "high".
  const urgency = IntakeUrgency.safeParse(value.toLowerCase()).data;
  if (!urgency) {
    throw new IntakeRejected({ message: 'Urgency is low, normal, high or emergency.' });
  }
  return urgency;
}

function acceptedCallback(
  value: string,
  { callerNumber, lineCountry }: Pick<IntakeFieldInput, 'callerNumber' | 'lineCountry'>,
): string {
  // The number of the call is taken as it stands, while a spoken one is resolved with the country
  // of the line.
  const number = isCallerId(value)
    ? callerNumber
    : resolveCallerNumber(numberCharacters(value), lineCountry);
  if (!number) {
    throw new IntakeRejected({
      message: 'That callback number is incomplete. Ask for it again with the area code.',
    });
  }
  return number;
}

/** The caller wants to be called back on the number they are calling from. */
function isCallerId(value: string): boolean {
  return value.toLowerCase() === 'caller_id';
}
