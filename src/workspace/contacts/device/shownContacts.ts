/*
 * Keeps the last projected document in a store and derives the workspace's device and source lists
 * from it. A document goes through `show`, which skips the work when nothing about the people
 * changed, and otherwise projects it, publishes the projection and then updates both lists.
 * Unchanged parts are shared with the previous value at each stage.
 */
import { projectContactSourceCache, type ContactSourceProjection } from '@/data';
import type { ContactSourceDocument } from '@/domain';
import { retainUnseenContacts } from '@/presentation';
import { createStore, shareStructure } from '@/state';
import { emptyList, type WorkspaceSetters } from '../../sync/workspaceState';

export type ShownContacts = ReturnType<typeof createShownContacts>;

/** Turns the documents of one store into the lists of the workspace. */
export function createShownContacts(setters: Pick<WorkspaceSetters, 'change'>) {
  const projection = createStore<ContactSourceProjection | null>(null);
  let shown: ContactSourceDocument | undefined;

  function show(document: ContactSourceDocument): ContactSourceProjection {
    const before = projection.get();
    // The Google sync brings documents in which only its own notes have changed.
    if (before && shown && holdSamePeople(shown, document)) return before;
    const next = shareStructure(before, projectContactSourceCache(document));
    shown = document;
    projection.set(next);

    // Undefined once the address book is covered: the projected list then replaces the previous
    // one whole, and contacts missing from it disappear.
    const known = coversAddressBook(document) ? undefined : new Set(next.knownContactIds);
    function renewed<Contact extends { id: string }>(
      previous: readonly Contact[],
      projected: readonly Contact[],
    ) {
      const list = known ? retainUnseenContacts(previous, projected, known) : projected;
      return shareStructure(previous, list);
    }
    setters.change(({ deviceContacts, sourceContacts }) => ({
      deviceContacts: renewed(deviceContacts, next.deviceContacts),
      sourceContacts: renewed(sourceContacts, next.sourceContacts),
    }));
    return next;
  }

  // `shown` stays set, but without a projection `show` can't return early, so even the same
  // document fills the lists again.
  function clear(): void {
    projection.set(null);
    setters.change({ deviceContacts: emptyList, sourceContacts: emptyList });
  }

  return { projection, show, clear };
}

/**
 * Compares by reference, so an equal copy of `connections` counts as a change and costs a new
 * projection.
 */
function holdSamePeople(a: ContactSourceDocument, b: ContactSourceDocument): boolean {
  return (
    a.identity === b.identity &&
    a.connections === b.connections &&
    a.sourceLabels === b.sourceLabels &&
    a.deviceBaseline === b.deviceBaseline
  );
}

/** Until then, contacts that the document doesn't know may still exist on the device. */
function coversAddressBook({ deviceBaseline, connections }: ContactSourceDocument): boolean {
  return deviceBaseline || connections.some(({ visibleSourceIds }) => visibleSourceIds);
}
