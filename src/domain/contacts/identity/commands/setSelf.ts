/*
 * Replaces the self decisions of the named sources and, for 'me', withdraws the links that touch
 * one of them. The given state stays as it is; a changed copy is returned.
 */
import { reject } from '../records/reject';
import type { ContactIdentityState } from '../records/identityState';
import { sorted } from '../records/idLists';
import { record } from '../records/stateLookup';
import type { SelfValue } from '../records/values';

/** Marks sources as the owner or as somebody else. The owner's own sources are linked with nobody. */
export function setSelf(
  state: ContactIdentityState,
  sourceIds: readonly string[],
  value: SelfValue,
): ContactIdentityState {
  const marked = sourceIds.map((id) => record(state, id));
  // One source that isn't active refuses the whole command, and so does an empty list.
  if (marked.length === 0 || marked.some((source) => source.availability !== 'active')) {
    reject('SourceUnavailable');
  }
  const ids = sorted(marked.map((source) => source.id));
  // A 'not-me' withdraws no link, nor does it bring back one that an earlier 'me' withdrew.
  return {
    ...state,
    selfDecisions: [
      ...state.selfDecisions.filter((decision) => !ids.includes(decision.sourceId)),
      ...ids.map((sourceId) => ({ sourceId, value, revision: state.revision })),
    ],
    assertions: state.assertions.map((link) =>
      value === 'me' && (ids.includes(link.leftId) || ids.includes(link.rightId))
        ? { ...link, withdrawn: true }
        : link,
    ),
  };
}
