/*
 * Starts a state at revision 0 with every list empty, taking only the owner and scope from the
 * context.
 */
import type { ContactIdentityContext, ContactIdentityState } from './identityState';

export function emptyState({ ownerId, scope }: ContactIdentityContext): ContactIdentityState {
  return {
    ownerId,
    scope,
    revision: 0,
    sources: [],
    anchors: [],
    sourceAliases: [],
    assertions: [],
    separations: [],
    selfDecisions: [],
    receipts: [],
  };
}
