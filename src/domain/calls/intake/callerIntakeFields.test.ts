/*
 * Exercises putting one answer into an open message and changing one in a submitted message. The
 * tests follow how a value is trimmed, cut and brought into its stored form, when the confirmation
 * of a callback number survives a new answer, and which sentence goes with each refusal.
 */
import {
  type CallerIntake,
  emptyCallerIntake,
  IntakeAlreadySubmitted,
  IntakeNotSubmitted,
} from './callerIntake';
import { amendIntakeField, recordIntakeField } from './callerIntakeFields';

const number = '+12025550123';
/**
 * Empty messages are made at time 1, so an updatedAt of 2 shows that recording stamped the
 * message.
 */
const call = { callerNumber: number, lineCountry: 'US', declined: false, now: 2 };

function record(field: string, value: unknown, intake = emptyCallerIntake(1)): CallerIntake {
  return recordIntakeField({ ...call, intake, field, value });
}

const withNumber = record('callback_number', '(202) 555-0123');

test('a field keeps what the caller said, or that they would not say', () => {
  // The leading spaces are trimmed before the cut, so they use up none of the 500 characters.
  const intake = record('reason', `  ${'a'.repeat(600)}`);
  expect(intake.fields).toEqual({ reason: { value: 'a'.repeat(500) } });
  expect(intake.updatedAt).toBe(2);
  // Declining replaces the earlier answer, and the empty value is accepted because a declined
  // field's value is not checked.
  expect(
    recordIntakeField({ ...call, intake, field: 'reason', value: '', declined: true }).fields,
  ).toEqual({ reason: { declined: true } });
  expect(record('urgency', 'High').fields.urgency).toEqual({ value: 'high' });
});

test('a callback number is kept in international form with where it came from', () => {
  expect(withNumber).toMatchObject({
    fields: { callback_number: { value: number } },
    callbackSource: 'spoken',
  });
  // The marker is matched in any case and replaced by the number the call came from.
  expect(record('callback_number', 'CALLER_ID')).toMatchObject({
    fields: { callback_number: { value: number } },
    callbackSource: 'caller-id',
  });
});

test('the caller confirms the number, or it is asked for again', () => {
  const confirmed = record('callback_confirmed', 'Yes', withNumber);
  expect(confirmed.callbackConfirmed).toBe(true);
  // A "no" stores false and removes the number, whereas a changed number removes the flag itself.
  expect(record('callback_confirmed', 'no', confirmed)).toMatchObject({
    callbackConfirmed: false,
    fields: {},
  });

  // Recording the number that is already there keeps the confirmation, since the caller confirmed
  // exactly this one.
  expect(record('callback_number', number, confirmed).callbackConfirmed).toBe(true);
  expect(record('callback_number', '202 555 0187', confirmed)).not.toHaveProperty(
    'callbackConfirmed',
  );
  const declined = { ...call, intake: confirmed, field: 'callback_number', value: '' };
  expect(recordIntakeField({ ...declined, declined: true })).not.toHaveProperty(
    'callbackConfirmed',
  );
});

test.each([
  ['shoe_size', '44', 'That is not an intake field.'],
  ['reason', '  ', 'Record what the caller said.'],
  ['reason', 12, 'Record what the caller said.'],
  ['urgency', 'urgent', 'Urgency is low, normal, high or emergency.'],
  [
    'callback_number',
    '555 0123',
    'That callback number is incomplete. Ask for it again with the area code.',
  ],
  ['callback_confirmed', 'yes', 'Record the callback number first.'],
])('refuses %s %j', (field, value, sentence) => {
  // Each case starts from an empty message, which is why the confirmation in the last row finds no
  // number to confirm.
  expect(() => record(field, value)).toThrow(sentence);
});

test('a withheld number cannot be called back', () => {
  // With no caller number, "caller_id" stands for nothing and ends in the same refusal as an
  // incomplete number.
  const input = { ...call, callerNumber: undefined, intake: emptyCallerIntake(1) };
  expect(() =>
    recordIntakeField({ ...input, field: 'callback_number', value: 'caller_id' }),
  ).toThrow('That callback number is incomplete.');
});

test('a submitted message is amended, one still being taken is recorded', () => {
  const submitted: CallerIntake = { ...withNumber, status: 'submitted', submittedAt: 1 };
  const amend = (intake: CallerIntake, value: string) =>
    amendIntakeField({ ...call, now: 9, intake, field: 'callback_number', value });

  // The new state would differ only in updatedAt, which is not an answer, so the original object
  // is returned without an amendedAt.
  expect(amend(submitted, number)).toBe(submitted);
  expect(amend(submitted, '+1 202 555 0187')).toMatchObject({
    status: 'submitted',
    fields: { callback_number: { value: '+12025550187' } },
    amendedAt: 9,
  });
  expect(() => amend(withNumber, number)).toThrow(IntakeNotSubmitted);
  expect(() => record('reason', 'a leak', submitted)).toThrow(IntakeAlreadySubmitted);
});
