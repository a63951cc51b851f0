/*
 * Takes links back one after another, each on the state that the one before it left. For a link it
 * makes a separation between its beforeLeft and beforeRight, and keeps the link in the list,
 * marked as withdrawn.
 */
import { reject } from '../records/reject';
import type { ContactIdentityState } from '../records/identityState';
import { sorted } from '../records/idLists';
import { makeSeparation } from './separations';

/** Withdraws links and keeps the people apart whom each of them had joined. */
export function undoLinks(
  state: ContactIdentityState,
  assertionIds: readonly string[],
): ContactIdentityState {
  if (assertionIds.length === 0) reject('InvalidInput');
  return sorted(assertionIds).reduce(undoLink, state);
}

function undoLink(state: ContactIdentityState, id: string): ContactIdentityState {
  // An unknown id throws here, and as the steps work on copies, nothing of the links undone before
  // it reaches the caller.
  const undone = state.assertions.find((link) => link.id === id) ?? reject('NotFound');
  const separated = makeSeparation(state, {
    id: `undo:${id}`,
    left: undone.beforeLeft,
    right: undone.beforeRight,
    origin: 'undo',
  });
  return {
    ...separated,
    assertions: state.assertions.map((link) =>
      link === undone ? { ...link, withdrawn: true } : link,
    ),
  };
}
