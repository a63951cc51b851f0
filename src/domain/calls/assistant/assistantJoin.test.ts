/*
 * Checks the join decision by starting from one valid request and overriding a few facts for each
 * refusal. Some rows break two rules at once, so the expected sentence also pins which check comes
 * first.
 */
import { AssistantUnavailable, InvalidRoutingContext } from '../incomingCallRoute';
import { decideAssistantJoin } from './assistantJoin';

const request = {
  requestedByOwner: true,
  assistantEnabled: true,
  callState: 'ringing',
  alreadyJoined: false,
};

test('the assistant joins a call in progress once', () => {
  expect(decideAssistantJoin(request)).toEqual({ action: 'join_maravel' });
  expect(decideAssistantJoin({ ...request, alreadyJoined: true })).toEqual({
    action: 'already_joined',
  });
});

// 'held' is not a call state of the schema, so that row fails at decoding. The last row shows that
// alreadyJoined does not rescue a call that is ending.
test.each([
  [{ callState: 'held' }, InvalidRoutingContext, 'The assistant join request is invalid.'],
  [
    { requestedByOwner: false, assistantEnabled: false },
    InvalidRoutingContext,
    'Only the owner can add Maravel to an ongoing call.',
  ],
  [
    { assistantEnabled: false, callState: 'ended' },
    AssistantUnavailable,
    'Maravel is not enabled for this line.',
  ],
  [
    { callState: 'ending', alreadyJoined: true },
    InvalidRoutingContext,
    'Maravel can only join a call that is still in progress.',
  ],
])('refuses %j', (facts, refusal, sentence) => {
  const decide = () => decideAssistantJoin({ ...request, ...facts });
  expect(decide).toThrow(refusal);
  expect(decide).toThrow(sentence);
});
