/*
 * Turns the surroundings of an open separation into one comparable text. It projects the people,
 * keeps those with a source on either side, and collects the records of the state that touch the
 * sources involved. Equal texts mean that none of the listed fields has changed.
 */
import { projectContactIdentity } from '../contactIdentityEngine';
import type { ContactIdentityState } from '../records/identityState';

/**
 * Everything that bears on an open separation and the people around it, as one text: while it stays
 * the same, the separation can be undone as if it had just been made. The text is stored, so its
 * form must never change.
 */
export function contactSeparationUndoFingerprint(
  state: ContactIdentityState,
  separationId: string,
): string | undefined {
  // An unknown separation and one already cleared both give undefined.
  const separation = state.separations.find(({ id, cleared }) => id === separationId && !cleared);
  if (!separation) return undefined;

  const sides = new Set([...separation.left, ...separation.right]);
  const people = projectContactIdentity(
    { ownerId: state.ownerId, scope: 'local' },
    state,
  ).people.filter((person) => person.sourceIds.some((id) => sides.has(id)));
  // If a is separated from c, and a forms a person with b, then a, c and b are concerned. The
  // sides are added themselves, so a source counts even when no projected person holds it.
  const concerned = new Set([...sides, ...people.flatMap((person) => person.sourceIds)]);
  const isConcerned = (id: string) => concerned.has(id);

  // Key order, field order and the order of the state's lists all enter the text, so sorting or
  // renaming here would make stored fingerprints differ.
  return JSON.stringify({
    sources: state.sources
      .filter(({ id }) => isConcerned(id))
      .map(({ id, revision }) => ({ id, revision })),
    people: people.map(({ id, sourceIds, anchorIds }) => ({ id, sourceIds, anchorIds })),
    anchors: state.anchors
      .filter((anchor) => isConcerned(anchor.sourceId))
      .map(({ id, sourceId, createdAt, preferredAt }) => [id, sourceId, createdAt, preferredAt]),
    aliases: state.sourceAliases
      .filter((alias) => isConcerned(alias.sourceId))
      .map(({ aliasId, sourceId }) => [aliasId, sourceId]),
    assertions: state.assertions
      .filter((link) => [...link.beforeLeft, ...link.beforeRight].some(isConcerned))
      .map((link) => [
        link.id,
        link.leftId,
        link.rightId,
        link.origin,
        link.withdrawn,
        link.createdAt,
        link.leftRevision,
        link.rightRevision,
        link.beforeLeft,
        link.beforeRight,
      ]),
    separations: state.separations
      .filter(({ left, right }) => [...left, ...right].some(isConcerned))
      .map(({ id, left, right, cleared, origin, createdAt }) => [
        id,
        left,
        right,
        cleared,
        origin,
        createdAt,
      ]),
    selfDecisions: state.selfDecisions
      .filter((decision) => isConcerned(decision.sourceId))
      .map(({ sourceId, value, revision }) => [sourceId, value, revision]),
  });
}
