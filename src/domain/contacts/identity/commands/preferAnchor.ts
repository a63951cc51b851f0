import { reject } from '../records/reject';
import type { ContactIdentityState } from '../records/identityState';

/** Lets an anchor name its person, until another anchor of that person is preferred. */
export function preferAnchor(state: ContactIdentityState, anchorId: string): ContactIdentityState {
  if (!state.anchors.some((anchor) => anchor.id === anchorId)) reject('NotFound');
  return {
    ...state,
    anchors: state.anchors.map((anchor) =>
      anchor.id === anchorId ? { ...anchor, preferredAt: state.revision } : anchor,
    ),
  };
}
