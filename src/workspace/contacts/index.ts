/** Contacts: where they come from, who is who, and whose numbers the service may know. */
export { ContactsAccessFailure } from './contactsAccess';
export type { ContactDuplicate } from './device/useDuplicates';
export type { ScreeningResult } from './screening/screeningUploads';
export { useScreeningState, type ScreeningState } from './screening/useScreeningState';
export type { LinkingRequest, SeparationRequest } from './sources/separationCommands';
export { useContactSharing, type ContactSharing } from './useContactSharing';
export { useDeviceContacts, type DeviceContacts } from './useDeviceContacts';
