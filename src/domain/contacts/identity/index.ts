/**
 * Who is who among the owner's contacts. `records` says what is kept, `people` finds out which sources
 * are one person, `commands` changes what is kept, and `repository` keeps it all on the device.
 */
export * from './contactIdentityEngine';
export * from './conversationPersonName';
export * from './duplicateSuggestions';
export * from './people/projection';
export * from './records/cloudContacts';
export * from './records/identityCommand';
export * from './records/identityFailure';
export * from './records/identityState';
export * from './records/sourceReference';
export { belongsTo as belongsToConnection } from './repository/contactConnections';
export * from './repository/contactSourceDocument';
export * from './repository/contactSourceFailure';
export * from './repository/contactSourceRepository';
export * from './repository/contactSourceSeparations';
export * from './repository/deviceContactSnapshot';
export type { StoredContactSources } from './repository/storedDocument';
export type { ContactSourceCommandResult } from './repository/separationCommands';
