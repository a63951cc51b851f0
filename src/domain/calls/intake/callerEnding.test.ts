/*
 * Follows the end of a call through prepareCallerEnding: the two attempt flags decide whether to
 * ask for missing fields, read the number back or let the caller go.
 */
import { type CallerIntake, emptyCallerIntake } from './callerIntake';
import { prepareCallerEnding } from './callerEnding';

const number = '+12025550123';
const intake: CallerIntake = {
  ...emptyCallerIntake(1),
  fields: { callback_number: { value: number } },
  callbackSource: 'spoken',
};

test('asks once for what is missing, reads the number back once, then lets the caller go', () => {
  const first = { captureAttempted: false, readbackAttempted: false };
  expect(prepareCallerEnding({ intake, ...first })).toEqual({
    _tag: 'Capture',
    missing: ['reason'],
    readback: number,
  });
  // The reason is still missing, but captureAttempted rules out a second request, so only the
  // unconfirmed number is left.
  expect(prepareCallerEnding({ intake, ...first, captureAttempted: true })).toEqual({
    _tag: 'Readback',
    callback: number,
  });
  // A readback that was tried also ends the asking, even with captureAttempted false.
  expect(prepareCallerEnding({ intake, ...first, readbackAttempted: true })).toEqual({
    _tag: 'Ready',
  });
  expect(prepareCallerEnding(first)).toEqual({
    _tag: 'Capture',
    missing: ['callback_number', 'reason'],
  });
});

test('a number that needs no confirmation is not read back', () => {
  const attempted = { captureAttempted: true, readbackAttempted: false };
  // Either fact alone settles the number.
  for (const settled of [{ callbackSource: 'caller-id' as const }, { callbackConfirmed: true }]) {
    expect(prepareCallerEnding({ intake: { ...intake, ...settled }, ...attempted })).toEqual({
      _tag: 'Ready',
    });
  }
});
