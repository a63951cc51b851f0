/*
 * Builds identity states for tests and runs changes on them through the real engine. Records from
 * `source` go into `stateOf`, a state goes with a change into `apply`, and `peopleOf` shortens the
 * outcome to strings that are easy to compare. Records, states and commands share one `owner`.
 */
import {
  applyContactIdentityCommand,
  type ContactIdentityCommandResult,
} from './contactIdentityEngine';
import { emptyState } from './records/emptyState';
import type { ContactIdentityCommand } from './records/identityCommand';
import type { ContactIdentityFailureReason } from './records/identityFailure';
import type { ContactIdentitySourceRecord, ContactIdentityState } from './records/identityState';
import type { IdentityChange } from './repository/identityCommands';

export const owner = { ownerId: 'owner', scope: 'local' } as const;

type SourceData = ContactIdentitySourceRecord['data'];

/** A contact that the service keeps, with the anchor `anchor-ID`. */
export function source(
  id: string,
  data: Partial<SourceData> = {},
  fields: Partial<ContactIdentitySourceRecord> = {},
): ContactIdentitySourceRecord {
  // `data` is laid over the blank defaults field by field, but a `data` inside `fields` replaces
  // the whole of it.
  return {
    id,
    ...owner,
    reference: { _tag: 'Manual', contactId: id },
    anchorId: `anchor-${id}`,
    createdAt: 1,
    revision: 1,
    availability: 'active',
    data: { displayName: '', phones: [], emails: [], ...data },
    ...fields,
  };
}

export function stateOf(
  sources: ContactIdentitySourceRecord[],
  fields: Partial<ContactIdentityState> = {},
): ContactIdentityState {
  // Read from the finished records, so an `anchorId` or `createdAt` set through `fields` of
  // `source` carries over to the anchor.
  const anchors = sources.map(({ id, anchorId, createdAt }) => ({
    id: anchorId,
    sourceId: id,
    createdAt,
  }));
  return { ...emptyState(owner), sources, anchors, ...fields };
}

/** Applies a change under the command id `command-REVISION`. */
export function apply(
  state: ContactIdentityState,
  change: IdentityChange,
  head: { commandId?: string; expectedRevision?: number } = {},
): ContactIdentityCommandResult {
  // At revision 3 this sends `command-4` and expects 3. Two changes applied to one state thus
  // share an id unless `head` gives another.
  return applyContactIdentityCommand(owner, state, {
    commandId: `command-${state.revision + 1}`,
    expectedRevision: state.revision,
    ...head,
    ...change,
  } as ContactIdentityCommand);
}

/** The people of a result, each as the ids of their sources with a plus sign between them. */
export function peopleOf({
  projection,
}: Pick<ContactIdentityCommandResult, 'projection'>): string[] {
  return projection.people.map((person) => person.sourceIds.join('+')).sort();
}

export function refusal(reason: ContactIdentityFailureReason) {
  return expect.objectContaining({ _tag: 'ContactIdentityFailure', reason });
}
