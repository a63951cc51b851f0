/*
 * Merges incoming contact records into the identity state. Each record is looked up by its
 * reference and also by its id or alias, and the two answers decide whether it updates a source,
 * adds one or is refused. The lookups are working copies that grow with the loop, so a later
 * record meets what an earlier one added. A refusal throws before a new state is built, so a batch
 * is taken whole or not at all.
 */
import { sameData } from '../../../base/sameData';
import { withoutData } from '../records/absentSource';
import { reject } from '../records/reject';
import type { ContactIdentitySourceRecord, ContactIdentityState } from '../records/identityState';
import { referenceKey } from '../records/sourceReference';

/**
 * Takes records in: a record of a known contact updates its source, any other becomes a new source
 * with an anchor of its own. A source keeps the id, anchor and first-seen time it began with.
 */
export function ingest(
  state: ContactIdentityState,
  records: readonly ContactIdentitySourceRecord[],
): ContactIdentityState {
  const sources = new Map(state.sources.map((source) => [source.id, source]));
  const idsByReference = new Map(
    state.sources.map((source) => [referenceKey(source.reference), source.id]),
  );
  const anchorIds = new Set(state.anchors.map((anchor) => anchor.id));
  const aliases = new Map(state.sourceAliases.map((alias) => [alias.aliasId, alias.sourceId]));
  const anchors = [...state.anchors];

  for (const given of records) {
    if (given.ownerId !== state.ownerId) reject('WrongOwner');
    if (state.scope === 'cloud' && given.scope !== 'cloud') reject('WrongScope');
    const record = given.availability === 'active' ? given : withoutData(given);
    const reference = referenceKey(record.reference);
    const known = sources.get(idsByReference.get(reference) ?? '');
    const namesake = sources.get(aliases.get(record.id) ?? record.id);
    // An id may not lead to one source while the reference leads to another, or to none. An id
    // that is unknown is fine when the reference is known: it becomes an alias below.
    if (namesake && namesake !== known) reject('SourceConflict');

    if (known) {
      sources.set(known.id, updateSource(known, record));
      if (!namesake) aliases.set(record.id, known.id);
      continue;
    }
    const { id, anchorId, createdAt } = record;
    if (anchorIds.has(anchorId)) reject('SourceConflict');
    anchorIds.add(anchorId);
    anchors.push({ id: anchorId, sourceId: id, createdAt });
    sources.set(id, record);
    idsByReference.set(reference, id);
  }

  // A Map keeps the place of a key that is set again, so updated sources stay in order and new
  // ones come last.
  return {
    ...state,
    sources: [...sources.values()],
    anchors: grown(state.anchors, anchors),
    sourceAliases: grown(
      state.sourceAliases,
      [...aliases].map(([aliasId, sourceId]) => ({ aliasId, sourceId })),
    ),
  };
}

/** The longer list, or the old one as it was. */
function grown<T>(before: T[], after: T[]): T[] {
  // Equal length is taken to mean that nothing was added, and the old array is then kept as the
  // same object.
  return after.length > before.length ? after : before;
}

export function updateSource(
  known: ContactIdentitySourceRecord,
  record: ContactIdentitySourceRecord,
): ContactIdentitySourceRecord {
  if (record.scope !== known.scope || record.revision < known.revision) {
    reject('SourceRevisionConflict');
  }
  const { id, anchorId, createdAt } = known;
  // The spread comes first so that the known id, anchor and first-seen time override those of the
  // record.
  const updated = { ...record, id, anchorId, createdAt };
  if (record.revision > known.revision) return updated;
  // One revision stands for one content: revision 2 over revision 2 passes only with the same
  // data, and then the known object itself is returned.
  return sameData(updated, known) ? known : reject('SourceRevisionConflict');
}
