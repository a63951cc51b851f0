/*
 * Checks the path from what a caller said to a contact ready for saving: the suggestion, the
 * search for contacts with the same number, the owner's review and the wording after a failed
 * save. The number reader is wrapped in a spy that still does the real work, so results are
 * genuine and its calls can be counted.
 */
import { type CallerIntake, emptyCallerIntake } from '../calls/intake/callerIntake';
import { readValidWholeNumber } from '../base/phoneNumbers';
import {
  callerContactMatches,
  callerContactSaveRecovery,
  CallerContactSaveFailed,
  callerContactSuggestion,
  confirmCallerContact,
} from './callerProvidedContact';

// Only the one function is replaced, by a mock that calls the real one; the rest of the module
// stays as it is.
jest.mock('../base/phoneNumbers', () => {
  const real = jest.requireActual('../base/phoneNumbers');
  return { ...real, readValidWholeNumber: jest.fn(real.readValidWholeNumber) };
});

const number = '+14155552671';

describe('the suggestion from what the caller said', () => {
  const intake = (fields: CallerIntake['fields'], callbackConfirmed?: boolean): CallerIntake => ({
    ...emptyCallerIntake(0),
    fields,
    callbackConfirmed,
  });
  const name = { value: ' Ada ' };
  const callback = { value: '415 555 2671' };

  test.each([
    [intake({ caller_name: name, callback_number: callback }, true), true],
    [intake({ caller_name: name, callback_number: callback }), false],
  ])('name and number as they were said: %#', (given, callbackConfirmed) => {
    // The spaces in ' Ada ' and the national form of the number survive, since the suggestion
    // repeats what was said. A missing confirmation comes out as false, not undefined.
    const suggestion = { name: ' Ada ', number: '415 555 2671', callbackConfirmed };
    expect(callerContactSuggestion(given)).toEqual(suggestion);
  });

  // No intake, no number, a blank name and a declined number.
  test.each([
    undefined,
    intake({ caller_name: name }),
    intake({ caller_name: { value: '  ' }, callback_number: callback }),
    intake({ caller_name: name, callback_number: { declined: true } }),
  ])('nothing without both: %#', (given) => {
    expect(callerContactSuggestion(given)).toBeUndefined();
  });
});

test('of a long address book only the numbers that end alike are read', () => {
  // These run from 07911 123410 to 07911 123459, so none ends like the number sought.
  const others = Array.from({ length: 50 }, (_, i) => ({ vizezNumber: `07911 1234${10 + i}` }));
  const holder = { vizezNumbers: ['020 7946 0958', '(415) 555-2671'] };
  const found = callerContactMatches(number, [...others, holder], ['GB', 'US']);
  expect(found).toEqual([{ ...holder, matchedNumber: number }]);
  // With 52 texts in the book, fewer than five reads shows that the rest were passed over by their
  // endings.
  expect(jest.mocked(readValidWholeNumber).mock.calls.length).toBeLessThan(5);
});

describe('saving the reviewed details', () => {
  // The first contact's national number is the draft's number only when read as a US one. With GB
  // as the sole line country it doesn't match.
  const review = {
    confirmed: true,
    draft: { name: ' Ada \n Byron ', number: '+1 415 555 2671' },
    contacts: [{ vizezNumber: '(415) 555-2671' }, { vizezNumbers: ['+442079460958'] }],
    lineCountries: ['GB'],
  };
  const confirmed = {
    name: 'Ada Byron',
    number,
    note: 'Caller-provided details from a Zandle call. Reviewed by you; identity unverified.',
  };

  test('a number that no contact has', () => {
    expect(confirmCallerContact(review)).toEqual(confirmed);
  });

  test('a number in use needs a word from the owner', () => {
    // Adding US makes (415) 555-2671 read as +14155552671, which turns the same review into a
    // duplicate.
    const used = { ...review, lineCountries: ['GB', 'US'] };
    expect(() => confirmCallerContact(used)).toThrow(
      expect.objectContaining({
        reason: 'duplicate',
        message:
          'This number is already used by a contact. Confirm that you want a separate contact.',
      }),
    );
    expect(confirmCallerContact({ ...used, acceptNumberMatch: true })).toEqual(confirmed);
  });

  // Each case overrides part of a valid review. The blank draft fails on both name and number and
  // expects 'name', which pins the order of the checks; the last case shows that a US line doesn't
  // make a national draft number acceptable.
  test.each([
    [{ confirmed: false }, 'unreviewed', "Review the caller's details before saving a contact."],
    [{ draft: { name: ' ', number: '' } }, 'name', 'Enter a contact name.'],
    [
      { draft: { name: 'x'.repeat(201), number } },
      'name',
      'Enter a contact name of 200 characters or fewer.',
    ],
    [
      { draft: { name: 'Ada', number: '(415) 555-2671' }, lineCountries: ['US'] },
      'number',
      'Enter a complete phone number with its + country code.',
    ],
  ])('refusal %#', (fields, reason, message) => {
    expect(() => confirmCallerContact({ ...review, ...fields })).toThrow(
      expect.objectContaining({ reason, message }),
    );
  });
});

// An empty message gets a stock reason, and an unknown outcome leaves the given message out.
test.each([
  ['rejected', 'No access.', false, 'Contact not saved. No access.'],
  ['rejected', '', false, 'Contact not saved. Review your details and access before trying again.'],
  [
    'unknown',
    'No access.',
    true,
    'The save could not be confirmed. Check Contacts; your attempted details stay here and will not be resent.',
  ],
] as const)('a save that ended as %s with %j', (outcome, message, uncertain, shown) => {
  const failure = new CallerContactSaveFailed({ outcome, message });
  expect(callerContactSaveRecovery(failure)).toEqual({ uncertain, message: shown });
});
