/*
 * Checks how stored review strings turn into separations between device contacts. The record id
 * '9:1' holds a colon itself, so the right place to split has to be found by looking up both
 * halves.
 */
import { source, stateOf } from '../identityState.fixture';
import type { ContactIdentityState } from '../records/identityState';
import { migrateContactReviews } from './migrateContactReviews';

function deviceContact(id: string, platform: 'android' | 'ios', recordId: string) {
  return source(
    id,
    {},
    {
      reference: { _tag: 'Device', platform, deviceId: 'phone', accountId: 'account', recordId },
    },
  );
}

const state = stateOf([
  deviceContact('s2', 'android', '7'),
  deviceContact('s1', 'android', '8'),
  deviceContact('s3', 'ios', '9:1'),
]);

function sides({ separations }: ContactIdentityState) {
  return separations.map(({ id, left, right }) => [id, ...left, ...right]);
}

test('an answer of the older release becomes a separation, once', () => {
  // The second review is the first one reversed and yields the same sorted command id, so it adds
  // nothing.
  const reviews = ['android:7:android:8', 'android:8:android:7', 'ios:account:9:1:android:7'];
  const migrated = migrateContactReviews(state, reviews);
  expect(sides(migrated)).toEqual([
    ['separation:legacy-review:s1:s2', 's2', 's1'],
    ['separation:legacy-review:s2:s3', 's3', 's2'],
  ]);
  expect(migrateContactReviews(migrated, reviews)).toBe(migrated);

  // With new ids the separations can be recognised just by their sides, and a cleared one still
  // counts, so the old answer doesn't bring it back.
  const cleared = {
    ...migrated,
    separations: migrated.separations.map((cut) => ({
      ...cut,
      id: `new ${cut.id}`,
      cleared: true,
    })),
  };
  expect(migrateContactReviews(cleared, reviews)).toBe(cleared);
});

test.each(['android:7:android:9', 'android:7:android:7', 'android:7', ''])(
  '"%s" names no two contacts',
  (review) => {
    expect(migrateContactReviews(state, [review])).toBe(state);
  },
);
