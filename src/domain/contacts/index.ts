export {
  acceptCallerBlockList,
  blockedIncomingText,
  CallerBlockList,
  callerIsBlocked,
  defaultCallerBlockList,
  InvalidCallerBlockList,
  storedCallerBlockList,
} from './callerBlockList';
export {
  callerContactMatches,
  CallerContactRejected,
  CallerContactSaveFailed,
  callerContactSaveRecovery,
  callerContactSuggestion,
  confirmCallerContact,
  type CallerContactReview,
  type CallerContactSaveRecovery,
  type CallerContactSuggestion,
  type ConfirmedCallerContact,
} from './callerProvidedContact';
export {
  ContactActionFailure,
  ContactActionReady,
  ContactActionRequest,
  type ChooseLine,
  type ChooseNumber,
  type ContactActionContext,
  type ContactActionLine,
  type ContactActionOutcome,
  type ContactNumberChoice,
  type NoUsableNumber,
} from './contactActionRecords';
export { revalidateContactAction, selectContactAction } from './contactActionSelection';
export {
  ContactGroup,
  ContactGroups,
  defaultContactGroups,
  effectiveGroupRule,
  GroupAwayHandling,
  GroupIncomingBehavior,
  GroupRule,
  groupsForNumber,
  mergeGroupRules,
  seededClientsId,
  setGroupMembership,
  ShortKey,
} from './contactGroups';
export {
  acceptContactGroups,
  ContactGroupsRejected,
  keepBriefGrants,
  normalizeContactGroups,
  storedContactGroups,
} from './contactGroupsDocument';
export { ContactRecord, ContactSource, ContactVizezLabel } from './contactRecord';
export * from './identity';
export {
  clearContactNumberCache,
  canonicalOwnNumber,
  canonicalVizezNumber,
  contactNumberTexts,
  distinctCountries,
  everyContactNumber,
  firstNumberText,
  hasExtension,
  isInternationalNumber,
  NUMBER_CACHE_ENTRIES,
  NUMBER_CACHE_KEY_MAX,
  rememberNumberReadings,
  resolveCallerNumber,
  resolveContactNumber,
  resolveContactNumbers,
  resolveSavedNumber,
  resolveScreeningAddress,
  type NumberBearingContact,
  type NumberOutcome,
  withoutExtension,
} from './numberResolution';
export { isReachableNumber } from './reachableNumber';
export { endingOf, endingOfText, readerOfShared } from './sharedNumbers';
export {
  createScreeningNumberSelector,
  planScreeningImport,
  SCREENING_MEMO_ENTRIES,
  SCREENING_NUMBER_LIMIT,
  ScreeningImportRejected,
  screeningNumberSelection,
  selectScreeningNumbers,
  type ScreeningNumberSelection,
  type ScreeningNumberSelector,
} from './screeningNumbers';
export { isOwnerContactReplicaRecord } from './ownerContactReplica';
