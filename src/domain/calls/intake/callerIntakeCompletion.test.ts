/*
 * Checks the two ways a message becomes submitted: with every required answer, or after a hang-up
 * with only a number and a reason. The fixtures differ in how much was answered, and a submitted
 * message is then measured by the basis it was submitted under.
 */
import { type CallerIntake, emptyCallerIntake, type IntakeField } from './callerIntake';
import {
  completeEndedCallerIntake,
  missingIntake,
  missingSubmittedIntake,
  submitIntake,
} from './callerIntakeCompletion';

function intake(answers: Partial<Record<IntakeField, string>>): CallerIntake {
  const fields = Object.entries(answers).map(([field, value]) => [field, { value }]);
  return { ...emptyCallerIntake(1), fields: Object.fromEntries(fields) };
}

const useful = intake({ callback_number: '+12025550123', reason: 'A leak' });
const full: CallerIntake = {
  ...intake({
    caller_name: 'Ana',
    callback_number: '+12025550123',
    reason: 'A leak',
    requested_action: 'Call back',
    urgency: 'normal',
  }),
  callbackConfirmed: true,
};
// Added afterwards because the helper only builds entries with a value. A declined entry still
// counts as an answer to the full measure.
full.fields.best_time_to_reach = { declined: true };

test('a full message is submitted once', () => {
  const submitted = submitIntake(full, 5);
  expect(submitted).toMatchObject({
    status: 'submitted',
    completionBasis: 'full-intake',
    submittedAt: 5,
    updatedAt: 5,
  });
  // The same object comes back, so submittedAt stays 5 although 6 was passed.
  expect(submitIntake(submitted, 6)).toBe(submitted);
  expect(completeEndedCallerIntake(submitted, 6)).toBe(submitted);
});

test('an urgent message needs a deadline, a number its confirmation', () => {
  const urgent = { ...full, fields: { ...full.fields, urgency: { value: 'emergency' } } };
  expect(missingIntake(urgent)).toEqual(['deadline']);
  // The confirmation is checked after the fields, hence its place at the end of the sentence.
  expect(() => submitIntake({ ...urgent, callbackConfirmed: false }, 5)).toThrow(
    'Still missing: deadline, callback_confirmed.',
  );
});

test('a caller who hung up has left a message when it has a number and a reason', () => {
  const ended = completeEndedCallerIntake(useful, 5);
  expect(ended).toMatchObject({ status: 'submitted', completionBasis: 'caller-ended' });
  expect(missingSubmittedIntake(ended)).toEqual([]);
  expect(missingIntake(ended)).toContain('caller_name');

  // A declined reason would satisfy the full measure, but it gives nothing to call back about, so
  // the smaller measure refuses it.
  const declined = { ...useful, fields: { ...useful.fields, reason: { declined: true as const } } };
  expect(() => completeEndedCallerIntake(declined, 5)).toThrow('Still missing: reason.');
});
