/**
 * Who is who among the owner's contacts. `records` says what is kept, `people` finds out which sources
 * are one person, `commands` changes what is kept, and `repository` keeps it all on the device.
 */
export {
  applyContactIdentityCommand,
  createContactIdentity,
  projectContactIdentity,
  type ContactIdentityCommandResult,
} from './contactIdentityEngine';
export {
  conversationPersonName,
  isBareNumber,
  isNumberName,
  isWithheldNumber,
  knownName,
  unknownCallerName,
} from './conversationPersonName';
export { suggestContactDuplicates, type ContactDuplicateSuggestion } from './duplicateSuggestions';
export type {
  ContactIdentityCandidate,
  ContactIdentityPerson,
  ContactIdentityProjection,
} from './people/projection';
export {
  CloudContactDecision,
  CloudContactDecisionResponse,
  GoogleContactSource,
  GoogleContactsResponse,
} from './records/cloudContacts';
export { ContactIdentityCommand, ContactIdentityReviewItem } from './records/identityCommand';
export {
  ContactIdentityFailure,
  type ContactIdentityFailureReason,
} from './records/identityFailure';
export {
  ContactIdentityAnchor,
  ContactIdentityAssertion,
  ContactIdentityContext,
  ContactIdentityReceipt,
  ContactIdentityReceiptItem,
  ContactIdentitySelfDecision,
  ContactIdentitySeparation,
  ContactIdentitySourceAlias,
  ContactIdentitySourceRecord,
  ContactIdentityState,
  ContactIdentityTier,
} from './records/identityState';
export {
  ContactIdentitySourceReference,
  googleContactSourceId,
  manualContactSourceId,
  referenceKey,
} from './records/sourceReference';
export { belongsTo as belongsToConnection } from './repository/contactConnections';
export {
  CLOUD_OUTBOX_LIMIT,
  ContactConnection,
  ContactSourceDocument,
} from './repository/contactSourceDocument';
export {
  ContactSourceFailure,
  type ContactSourceFailureReason,
} from './repository/contactSourceFailure';
export {
  createContactSourceRepository,
  type ContactSourceRepository,
  type ContactSourceStorage,
} from './repository/contactSourceRepository';
export {
  isReadableConnection,
  projectContactSourceSeparations,
  type ContactSourceSeparationView,
} from './repository/contactSourceSeparations';
export type {
  ContactImportPermission,
  ContactImportToken,
  ContactSnapshotEntry,
  DeviceContactSnapshot,
} from './repository/deviceContactSnapshot';
export {
  openAnyDocument,
  type OpenDocument,
  type StoredContactSources,
} from './repository/storedDocument';
export type { ContactSourceCommandResult } from './repository/separationCommands';
