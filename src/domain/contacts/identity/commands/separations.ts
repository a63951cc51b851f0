import { deriveContactIdentity } from '../people/deriveContactIdentity';
import { reject } from '../records/reject';
import type { ContactIdentitySeparation, ContactIdentityState } from '../records/identityState';
import { sorted } from '../records/idLists';
import { record } from '../records/stateLookup';

type SeparationSides = Pick<ContactIdentitySeparation, 'id' | 'left' | 'right' | 'origin'>;

/** Keeps two groups of sources apart. Made again under the same id, a separation acts anew. */
export function makeSeparation(
  state: ContactIdentityState,
  { id, origin, ...sides }: SeparationSides,
): ContactIdentityState {
  const left = sorted(sides.left.map((source) => record(state, source).id));
  const right = sorted(sides.right.map((source) => record(state, source).id));
  const isOnBoth = left.some((source) => right.includes(source));
  if (left.length === 0 || right.length === 0 || isOnBoth) reject('InvalidInput');
  const separation = { id, left, right, cleared: false, origin, createdAt: state.revision };
  return {
    ...state,
    separations: [...state.separations.filter((other) => other.id !== id), separation],
  };
}

/**
 * Lifts a separation, or gives nothing when there is nothing to lift. Only sources that are there
 * are set free: the others stay apart from the people who now stand on the other side.
 */
export function clearSeparation(
  state: ContactIdentityState,
  separationId: string,
): ContactIdentityState | undefined {
  const lifted =
    state.separations.find((separation) => separation.id === separationId) ?? reject('NotFound');
  const { left, right, origin } = lifted;
  const isActive = (id: string) => record(state, id).availability === 'active';
  const isAbsent = (id: string) => !isActive(id);
  if (lifted.cleared || !left.some(isActive) || !right.some(isActive)) return undefined;

  const cleared = {
    ...state,
    separations: state.separations.map((separation) =>
      separation === lifted ? { ...lifted, cleared: true } : separation,
    ),
  };
  const derived = deriveContactIdentity(cleared, true);
  const withPeople = (ids: readonly string[]) =>
    ids.flatMap(
      (id) =>
        derived.projection.people.find((person) => person.sourceIds.includes(id))?.sourceIds ?? [
          id,
        ],
    );

  let next = derived.state;
  if (left.some(isAbsent)) {
    next = makeSeparation(next, {
      id: `${separationId}:retained-left`,
      left: left.filter(isAbsent),
      right: withPeople(right),
      origin,
    });
  }
  if (right.some(isAbsent)) {
    next = makeSeparation(next, {
      id: `${separationId}:retained-right`,
      left: withPeople(left.filter(isActive)),
      right: right.filter(isAbsent),
      origin,
    });
  }
  return next;
}
