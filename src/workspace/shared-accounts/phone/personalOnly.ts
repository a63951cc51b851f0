/*
 * Fills the places of personal-only features in a shared account's phone: actions reject with a
 * sentence for the user, and state shows as empty, off or null. sharedPhone() spreads this object
 * last, so its entries replace those that came along from the personal phone.
 */
import { selectScreeningNumbers } from '@/domain';
import type { PersonalVizez } from '../../phone/vizezModel';
import { emptyList } from '../../sync/workspaceState';

/**
 * Rejects instead of throwing, so callers that only handle the promise still get the sentence.
 * Arguments are ignored, which lets one function stand in for actions that take different ones,
 * and the Error is made afresh at each call.
 */
const refusal = (sentence: string) => () => Promise.reject(new Error(sentence));

const noDeviceContacts = refusal(
  'Manage device contacts and caller screening in Personal. Add shared contacts to this account yourself.',
);
const noLinks = refusal('Manage device contact links in Personal.');
const noTransfers = refusal('Switch to Personal to move a number.');

/** What a shared account has in place of all that only the personal one can do on this device. */
export const personalOnly = {
  importContacts: noDeviceContacts,
  shareContactNumbers: noDeviceContacts,
  setScreeningContacts: noDeviceContacts,
  recoverScreeningSnapshot: noDeviceContacts,
  setContactLanguage: noDeviceContacts,
  contactsStatus: '',
  contactSharingPrompt: false,
  screeningContactsEnabled: false,
  screeningCoverage: selectScreeningNumbers([], []),
  screeningSyncError: null,
  screeningFailedDirection: null,
  screeningSnapshotError: null,
  screeningSnapshotRecovering: false,

  allowContactLinking: noLinks,
  separateContactSources: noLinks,
  sourceContacts: emptyList,
  duplicates: emptyList,
  duplicateCount: 0,
  contactSourceLinks: emptyList,
  contactSourceSeparations: emptyList,

  startPort: noTransfers,
  savePortDetails: noTransfers,
  uploadPortDocument: noTransfers,
  submitPort: noTransfers,
  refreshPort: noTransfers,
  acknowledgePortUpdate: noTransfers,
  cancelPort: noTransfers,
  portAuthorization: noTransfers,
  portOrders: emptyList,
} satisfies Partial<PersonalVizez>;
