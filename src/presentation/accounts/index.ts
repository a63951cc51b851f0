export {
  accountEntries,
  accountHomeFilters,
  accountSettingsEntry,
  hasAccountChoice,
  homeHeading,
  invitationEntry,
  spokenAccount,
} from './accountEntries';
export {
  accountNumbers,
  numberAudience,
  unusedNumbers,
  type AccountNumberRow,
} from './accountNumbers';
export {
  availabilityChoices,
  availabilityLabel,
  availabilityOf,
  callProfileOf,
  expertiseList,
  meIn,
  roleLabel,
} from './members';
export { accountKinds, callPreview, createLabel, newAccountPrivacy } from './newAccount';
