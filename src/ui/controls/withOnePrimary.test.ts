/*
 * Checks by example that a group keeps one primary action.
 */
import { withOnePrimary } from './withOnePrimary';

test('the first primary action that is not destructive stays the only one', () => {
  const given = [
    { destructive: true },
    { secondary: true },
    {},
    { tone: 'primary' },
    { tone: 'tertiary' },
  ] as const;
  // The bare `{}` counts as primary and comes first, so the later explicit `primary` turns
  // `tonal`.
  expect(withOnePrimary(given)).toEqual([given[0], given[1], {}, { tone: 'tonal' }, given[4]]);
});
