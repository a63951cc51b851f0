/*
 * Checks that a filtered ring without a cause becomes `unspecified`, and that unknown causes,
 * causes on a busy ring and wrongly cased outcomes are refused.
 */
import { parseRingOutcome } from './ringOutcome';

test.each([
  ['filtered', undefined, { outcome: 'filtered', cause: 'unspecified' }],
  ['filtered', 'blockList', { outcome: 'filtered', cause: 'blockList' }],
  ['filtered', 'dnd', undefined],
  ['busy', undefined, { outcome: 'busy' }],
  ['busy', 'doNotDisturb', undefined],
  ['Presented', undefined, undefined],
])('%s with cause %s', (outcome, cause, expected) => {
  expect(parseRingOutcome(outcome, cause)).toEqual(expected);
});
