import type { WorkspaceInventoryLine } from '../accounts/workspaces/directoryRecords';
import type { LiveCallRecord } from '../calls/callRecord';
import type { ContactVizezLabel } from '../contacts/contactRecord';
import type { RedirectedNumber } from '../numbers/lines/redirectedNumber';

/** A line of the account, with the numbers that forward into it. */
export type WorkspaceLine = WorkspaceInventoryLine & {
  redirectedNumbers?: readonly RedirectedNumber[];
};

/** A line that is gone, kept so that its calls and texts can still name it. */
export type HistoricalLine = { id: string; number: string; label: string; country?: string };

/** Where the owner's side of a call is heard. */
export type OwnerAudioPlace = {
  /** "device" for one of the owner's devices. */
  kind: string;
  label: string;
  deviceId?: string;
  /** The name of the device that the call is moving to. */
  movingTo?: string;
  connectedAt?: number;
};

/** A call as the service sends it. Never decode one as `LiveCallRecord`: that drops these fields. */
export type SyncedCall = LiveCallRecord & {
  /** The name that the service gave, where the app shows another. Its transcript has it, too. */
  statedName?: string;
  ownerAudio?: OwnerAudioPlace;
  recordingPaused?: boolean;
  recordingHasGaps?: boolean;
};

/** A contact in the form that the phone shows, from the service or from the device. */
export type OwnerContactReplica = {
  id: string;
  name: string;
  detail: string;
  /** Where it comes from, in words. */
  source: string;
  /** All the address books that list it, where there are several. */
  books?: readonly string[];
  /** The first of its numbers. */
  vizezNumber?: string;
  vizezNumbers?: readonly string[];
  vizezLabels?: readonly ContactVizezLabel[];
  note?: string;
  relationship?: string;
  organization?: string;
  /** The ids of those whom the owner has marked as different people. */
  differentFrom?: readonly string[];
  hasDeviceSource?: boolean;
  assistantPreferenceScope?: 'owner' | 'device';
  assistantLanguage?: string;
  assistantLanguageShared?: boolean;
};

/** The language that the assistant speaks with one number of one contact. */
export type ContactLanguagePreference = {
  contactId: string;
  vizezNumber: string;
  assistantLanguage: string;
  deviceId?: string;
  /** More than one contact has the number. */
  sharedNumber?: boolean;
};
