export { contactDisplayDetail, contactDisplayName, UNNAMED_CONTACT } from './contactLabels';
export { projectContacts, retainUnseenContacts, workspaceContactsForDisplay } from './contactList';
export { contactNumberCalls, recentConversationLine } from './numberHistory';
export { personIds, withPresentIds, withPresentPreferences } from './personIds';
export {
  numberListCandidates,
  numberListRows,
  numberListState,
  withoutOffices,
} from './numberLists';
export {
  countriesOf,
  lineCountry,
  type LineInCountry,
  type SavedCountries,
} from './savedCountries';
export {
  accountNames,
  firstName,
  forgetSavedNames,
  nobodySaved,
  type SavedNames,
  type SavedPerson,
} from './savedNames';
