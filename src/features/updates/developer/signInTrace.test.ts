/*
 * Checks that the trace stops at its limit and that an event holds facts about the number, with
 * the digits left out.
 */
import { createQaVizezSignInTrace } from './signInTrace';

test('a trace tells of a number without carrying it, 64 times at most', () => {
  const emit = jest.fn();
  const trace = createQaVizezSignInTrace({ enabled: true, emit, now: () => 5 });
  // The 65th call must be dropped, so the last event still has sequence 64.
  for (let count = 0; count < 65; count += 1) trace('input-received', '+14155550123', null);
  expect(emit).toHaveBeenCalledTimes(64);
  expect(emit.mock.lastCall).toEqual([
    {
      schema: 1,
      sequence: 64,
      stage: 'input-received',
      timestamp: 5,
      empty: false,
      fixtureNumber: true,
      validInternationalNumber: true,
      busy: null,
    },
  ]);
});
