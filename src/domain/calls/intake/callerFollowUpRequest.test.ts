/*
 * Checks when a caller's request becomes a callback to a confirmed number and when it stays plain
 * text for the owner.
 */
import { type CallerIntake, emptyCallerIntake } from './callerIntake';
import { callerRequestedFollowUp } from './callerFollowUpRequest';

const number = '+12025550123';

function intake(request: string, callbackConfirmed = true): CallerIntake {
  return {
    ...emptyCallerIntake(1),
    fields: {
      caller_name: { value: ' Ana ' },
      callback_number: { value: number },
      requested_action: { value: request },
    },
    callbackConfirmed,
  };
}

// A number named in the request must resolve to the confirmed one. "(202) 555-0123" does under
// 'US'; "202 555 0187" and "home" do not, so those stay requests.
test.each([
  ['Call me back.', { kind: 'callback', number, name: 'Ana' }],
  ['please call back at (202) 555-0123', { kind: 'callback', number, name: 'Ana' }],
  ['Call me back at 202 555 0187', { kind: 'request', text: 'Call me back at 202 555 0187' }],
  ['Call me back at home', { kind: 'request', text: 'Call me back at home' }],
  [' Send the keys ', { kind: 'request', text: 'Send the keys' }],
])('%s', (request, followUp) => {
  expect(callerRequestedFollowUp(intake(request), 'US')).toEqual(followUp);
});

// The missing confirmation is checked before the wording, so even a plain "Call me back" stays a
// request.
test('a number that was not confirmed is shown, not called', () => {
  expect(callerRequestedFollowUp(intake('Call me back', false), 'US')).toEqual({
    kind: 'request',
    text: 'Call me back',
    callbackNumber: number,
  });
});

test('nothing was asked for', () => {
  expect(callerRequestedFollowUp(undefined)).toBeUndefined();
  expect(callerRequestedFollowUp(intake('  '))).toBeUndefined();
  // A declined entry has no value, so it reads as nothing said.
  const declined = {
    ...emptyCallerIntake(1),
    fields: { requested_action: { declined: true as const } },
  };
  expect(callerRequestedFollowUp(declined)).toBeUndefined();
});
