/*
 * Checks the limits on QA accounts for busy lines, paid resources and call length, and that each
 * limit vanishes when the policy is undefined.
 */
import { authorizeQaLineCall, authorizeQaResource, qaCallDurationSeconds } from './qaAccount';

const policy = { destinations: [], callsPerDay: 1, messagesPerDay: 1 };
const call = { id: 'new', lineId: 'line', status: 'dispatching' };
const other = { ...call, id: 'other', status: 'in-progress' };

test('a QA line carries one call at a time', () => {
  expect(() => authorizeQaLineCall(policy, call, [call, other])).toThrow(
    'This QA line already has an active call.',
  );
  // None of these blocks the call: its own entry, a finished call, and a live call on a different
  // line.
  const harmless = [call, { ...other, status: 'completed' }, { ...other, lineId: 'elsewhere' }];
  authorizeQaLineCall(policy, call, harmless);
  // A call that has already failed passes even while another is live on its line.
  authorizeQaLineCall(policy, { ...call, status: 'failed' }, [other]);
  authorizeQaLineCall(undefined, call, [other]);
});

test.each([
  ['qa', 'somebody'],
  ['qa', undefined],
  [undefined, undefined],
])('the QA account %s may not use what %s pays for', (accountId, payerId) => {
  expect(() => authorizeQaResource(policy, accountId, payerId)).toThrow(
    expect.objectContaining({ code: 'QA_ACCOUNT_SCOPE' }),
  );
  authorizeQaResource(undefined, accountId, payerId);
});

test('only a QA account’s calls are cut to ten minutes', () => {
  // With a policy 900 seconds become 600; without one they stay 900.
  expect([policy, undefined].map((one) => qaCallDurationSeconds(one, 900))).toEqual([600, 900]);
});
