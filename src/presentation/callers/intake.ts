/*
 * Puts what a caller told the assistant into words for the screen: rows of label and value, a line
 * on how far the message got, and single values to use in titles and quotes. A field can be in
 * three states, which the rows keep apart: no entry gives no row, an entry without a value reads
 * as declined, and the rest show their value.
 */
import {
  formatVizezNumber,
  intakeDetailsQuote,
  type IntakeField,
  intakeFields,
  intakeValue,
  type LiveCallRecord,
} from '@/domain';
import { callHasEnded, ownerParticipations } from '../calls/callStatus';
import { capitalized } from '../words/phrases';

/** What a caller told the assistant, as the call's record carries it. */
export type CallIntake = NonNullable<LiveCallRecord['intake']>;

export type IntakeRow = { field: IntakeField; label: string; value: string; declined: boolean };

/**
 * Some labels run straight on into the value when the facts are put together, as in "Wants you to"
 * and the action, so a new wording must still read as the start of a sentence.
 */
const labels: Record<IntakeField, string> = {
  caller_name: 'Name',
  organization: 'Organization',
  relationship_claim: 'Says they are',
  callback_number: 'Call back on',
  reason: 'Reason',
  details: 'Details',
  urgency: 'Urgency',
  deadline: 'Deadline',
  requested_action: 'Wants you to',
  best_time_to_reach: 'Best time',
};

/**
 * Rows follow the order of `intakeFields`, whatever order the record has.
 */
export function intakeRows(intake: CallIntake): IntakeRow[] {
  return intakeFields
    .filter((field) => intake.fields[field])
    .map((field) => {
      const said = intakeValue(intake, field);
      const value = said === undefined ? 'Declined to say' : shownValue(intake, field, said);
      return { field, label: labels[field], value, declined: said === undefined };
    });
}

function shownValue(intake: CallIntake, field: IntakeField, value: string): string {
  if (field === 'urgency') return capitalized(value);
  if (field !== 'callback_number') return value;
  // An absent confirmation adds nothing, just like a false one.
  return formatVizezNumber(value) + (intake.callbackConfirmed === true ? ' (confirmed)' : '');
}

/**
 * The order of the checks matters: a submitted message keeps its line whatever became of the call,
 * and the owner's joining is looked at before the call's end.
 */
export function intakeStatusLine(
  intake: CallIntake,
  { status, participation }: Pick<LiveCallRecord, 'status' | 'participation'>,
): string {
  const unverified = 'As told by the caller. Not verified.';
  if (intake.status === 'submitted') {
    return intake.amendedAt === undefined
      ? unverified
      : `Changed by the caller after it was sent. ${unverified}`;
  }
  // Whoever has talked to the owner leaves no message.
  if (ownerParticipations.has(participation)) return unverified;
  return callHasEnded(status)
    ? `Incomplete: the call ended first. ${unverified}`
    : 'Taking a message. As told by the caller so far. Not verified.';
}

/**
 * Empty for a missing intake as for a declined or blank name, so that a title can fall through to
 * the number.
 */
export function statedCallerName(intake: CallIntake | undefined): string {
  return intakeValue(intake, 'caller_name')?.trim() ?? '';
}

/** What can be quoted of one field; the empty text when the caller said nothing to it. */
export function intakeQuote(intake: CallIntake | undefined, field: IntakeField): string {
  return intakeDetailsQuote(intakeValue(intake, field) ?? '');
}
