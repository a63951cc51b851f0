/*
 * Refuses a state that belongs to another owner or scope, or whose parts contradict each other.
 * The checks run from the outside in: owner, scope, unique ids, then the references between
 * sources, anchors, aliases, links, separations and self decisions. A state that passes is
 * remembered by identity, so asking again for the same object costs little.
 */
import { reject } from '../records/reject';
import type {
  ContactIdentityContext,
  ContactIdentitySourceRecord,
  ContactIdentityState,
} from '../records/identityState';
import { referenceKey } from '../records/sourceReference';

/** States that were found consistent. They are never changed once made. */
const consistent = new WeakSet<ContactIdentityState>();

/** Checks that a state is the context's and that everything in it fits together. */
export function validate(context: ContactIdentityContext, state: ContactIdentityState): void {
  const { ownerId, scope, sources } = state;
  // Owner and scope are compared even for a known state, as the set doesn't say for which context
  // it was checked. A copy made by spreading is a new object and is checked in full.
  if (ownerId === context.ownerId && scope === context.scope && consistent.has(state)) return;
  const isForeign = sources.some((source) => source.ownerId !== ownerId);
  if (ownerId !== context.ownerId || isForeign) reject('WrongOwner');
  // Only a cloud state is held to sources of its own scope; in a state of another scope, cloud
  // sources are let through.
  const isMisplaced = scope === 'cloud' && sources.some((source) => source.scope !== 'cloud');
  if (scope !== context.scope || isMisplaced) reject('WrongScope');
  if (!hasUniqueIds(state) || !isConsistent(state)) reject('InvalidState');
  consistent.add(state);
}

function hasUniqueIds(state: ContactIdentityState): boolean {
  // Each list is checked by itself: sources a and a give a set of 1 against a length of 2 and
  // fail, while a source and an anchor may bear the same id.
  return [
    state.sources.map((source) => source.id),
    state.sources.map((source) => referenceKey(source.reference)),
    state.anchors.map((anchor) => anchor.id),
    state.assertions.map((link) => link.id),
    state.separations.map((separation) => separation.id),
    state.receipts.map((receipt) => receipt.commandId),
    state.selfDecisions.map((decision) => decision.sourceId),
    state.sourceAliases.map((alias) => alias.aliasId),
  ].every((ids) => new Set(ids).size === ids.length);
}

function isConsistent(state: ContactIdentityState): boolean {
  const sourceIds = new Set(state.sources.map((source) => source.id));
  const anchored = new Map(state.anchors.map((anchor) => [anchor.id, anchor.sourceId]));
  // Two sides are apart when both name somebody, all of them known sources, and no source stands
  // on both.
  const areApart = (left: readonly string[], right: readonly string[]) =>
    left.length > 0 &&
    right.length > 0 &&
    [...left, ...right].every((id) => sourceIds.has(id)) &&
    !left.some((id) => right.includes(id));
  // Sources and anchors must pair off one to one. Each source has to be named by its own anchor,
  // and the equal counts rule out spare ones: two sources with three anchors fail, though both
  // sources find theirs.
  return (
    state.sources.every((source) => anchored.get(source.anchorId) === source.id) &&
    state.sources.every((source) => source.availability === 'active' || isEmpty(source)) &&
    state.anchors.length === state.sources.length &&
    state.sourceAliases.every(
      (alias) => !sourceIds.has(alias.aliasId) && sourceIds.has(alias.sourceId),
    ) &&
    state.assertions.every(
      ({ leftId, rightId, beforeLeft, beforeRight }) =>
        areApart(beforeLeft, beforeRight) &&
        beforeLeft.includes(leftId) &&
        beforeRight.includes(rightId),
    ) &&
    state.separations.every(({ left, right }) => areApart(left, right)) &&
    state.selfDecisions.every((decision) => sourceIds.has(decision.sourceId))
  );
}

/**
 * Texts and lists both have a length, so one test serves for either kind of field.
 */
function isEmpty({ data }: ContactIdentitySourceRecord): boolean {
  return Object.values(data).every((field) => field === undefined || field.length === 0);
}
