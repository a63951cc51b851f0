/*
 * Checks how a hang-up cause, a SIP code and the call's own state combine into a final status,
 * with rows that set two of them against each other to fix which one wins.
 */
import { carrierHangupOutcome } from './carrierHangup';

const incoming = { direction: 'incoming', mode: 'direct', status: 'in-progress' } as const;
const unanswered = { direction: 'outgoing', mode: 'direct', status: 'ringing' } as const;
const failed = { status: 'failed', error: 'The call could not connect to the destination.' };
const blocked = {
  status: 'failed',
  error: 'The carrier blocked this destination. Check international calling access.',
};

// In the first row `timeout` wins over code 486, while `normal_clearing` leaves the decision to
// the code. With neither cause nor code, an outgoing direct call that is still ringing has failed,
// but the same call in progress or in delegate mode is completed.
test.each([
  [incoming, 'timeout', '486', { status: 'no-answer' }],
  [incoming, 'normal_clearing', '486', { status: 'busy' }],
  [incoming, 'user_busy', undefined, { status: 'busy' }],
  [unanswered, 'originator_cancel', '487', { status: 'canceled' }],
  [unanswered, undefined, undefined, failed],
  [{ ...unanswered, status: 'in-progress' }, undefined, undefined, { status: 'completed' }],
  [{ ...unanswered, mode: 'delegate' as const }, undefined, undefined, { status: 'completed' }],
  [incoming, 'normal_clearing', '603', failed],
  [incoming, 'normal_clearing', '403', blocked],
  [incoming, 'normal_clearing', '200', { status: 'completed' }],
])('%j ended by %s, %s', (call, cause, sipCode, outcome) => {
  expect(carrierHangupOutcome(call, cause, sipCode)).toEqual(outcome);
});
