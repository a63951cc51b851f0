import { applyContactIdentityCommand } from '../contactIdentityEngine';
import { sorted } from '../records/idLists';
import type { ContactIdentityState } from '../records/identityState';
import type { ContactIdentitySourceReference } from '../records/sourceReference';

/**
 * Turns the answers of an older release into separations. It kept each pair that the owner had found
 * to be different as the ids of two device contacts with a colon between them.
 */
export function migrateContactReviews(
  identity: ContactIdentityState,
  reviews: readonly string[],
): ContactIdentityState {
  if (reviews.length === 0) return identity;
  const sourceIds = new Map(
    identity.sources.map((source) => [deviceKey(source.reference), source.id]),
  );
  sourceIds.delete(undefined);
  return reviews
    .flatMap(splits)
    .map((keys) => keys.map((key) => sourceIds.get(key)))
    .reduce((state, [left, right]) => {
      return left && right && left !== right ? separate(state, left, right) : state;
    }, identity);
}

/** The id by which the older release knew a device contact. */
function deviceKey(reference: ContactIdentitySourceReference): string | undefined {
  if (reference._tag !== 'Device') return undefined;
  const { platform, accountId, recordId } = reference;
  return platform === 'android' ? `android:${recordId}` : `${platform}:${accountId}:${recordId}`;
}

/** The ids hold colons themselves, so each colon may be the one between them. */
function splits(review: string): string[][] {
  return [...review.matchAll(/:/g)].map(({ index }) => [
    review.slice(0, index),
    review.slice(index + 1),
  ]);
}

function separate(state: ContactIdentityState, left: string, right: string): ContactIdentityState {
  const commandId = `legacy-review:${sorted([left, right]).join(':')}`;
  const isSeparated = state.separations.some(
    (separation) =>
      separation.id === `separation:${commandId}` ||
      (separation.left.includes(left) && separation.right.includes(right)) ||
      (separation.left.includes(right) && separation.right.includes(left)),
  );
  if (isSeparated) return state;
  return applyContactIdentityCommand({ ownerId: state.ownerId, scope: 'local' }, state, {
    commandId,
    expectedRevision: state.revision,
    _tag: 'Separate',
    left: [left],
    right: [right],
  }).state;
}
