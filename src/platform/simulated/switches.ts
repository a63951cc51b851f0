import { demoAddressBook, type DeviceContact } from './addressBook';

/** "denied" may be asked for again; "blocked" is refused without a prompt. */
export type Permission = 'granted' | 'undetermined' | 'denied' | 'blocked';

export type ContactsPermission = Permission | 'limited' | 'restricted' | 'unavailable';

/** How the phone is set and how it misbehaves. Each is changed by assigning to it. */
export type Switches = {
  microphone: Permission;
  /** For incoming calls and for alerts alike. */
  notifications: Permission;
  contactsPermission: ContactsPermission;
  /** What the owner says to a permission prompt, and how long they take. */
  promptAnswer: 'grant' | 'refuse' | 'block';
  promptMs: number;
  /** Whether calls may ring over the whole screen. */
  fullScreenCalls: boolean;
  doNotDisturb: 'active' | 'inactive' | 'unknown';
  /** How long a notice stays at least, as the owner may ask of the system. */
  readingMs: number;

  deviceId: string;
  manufacturer: string;
  simMccMnc: string | null;
  pdfReader: boolean;
  /** What is pasted where the browser's own clipboard can't be read. */
  clipboard: string;
  /** How long the app stays behind the dialer or a settings page. With 0 it never leaves. */
  visitMs: number;

  contacts: DeviceContact[];
  /** The page of the address book, counted from 0, that can't be read. */
  failingContactsPage: number | null;
  /** How the system's contact editor is left. */
  editorStatus: 'saved' | 'cancelled' | 'closed' | 'denied' | 'unavailable';
  /** Plugs in the native contacts list and its search field. It counts only before the app loads. */
  nativeContacts: boolean;
  /** How that list misbehaves. */
  contactsViewFault: 'withhold-admission' | 'hang-upload' | 'spoil-receipt' | 'lose-token' | null;

  /** Installed from the APK, not from a store. It counts only before the app loads. */
  directDownload: boolean;
  /** "local" has the tools before sign-in too. */
  developer: 'none' | 'allowed' | 'local';
  /** What the update service has. A "withdrawn" update is announced, and gone when it is fetched. */
  overTheAir: 'off' | 'none' | 'new' | 'withdrawn' | 'rolled-back';
  /** Or the owner leaves the folder picker. */
  picksFolder: boolean;

  /** A leg never gets its audio. */
  audioFails: boolean;
  /** How long Android takes to let go of the system call of a leg that has ended. */
  endingMs: number;
  /** Or it never lets go by itself. */
  keepsSystemCall: boolean;
  /** The phone tells the line nothing. */
  offline: boolean;

  /** The database takes no writes. */
  storageFails: boolean;
  keyValuesFail: boolean;
  /** Methods of the native modules and functions of the platform layer that fail, by name. */
  failing: string[];
};

export const initialSwitches = (): Switches => ({
  microphone: 'undetermined',
  notifications: 'granted',
  contactsPermission: 'undetermined',
  promptAnswer: 'grant',
  promptMs: 0,
  fullScreenCalls: true,
  doNotDisturb: 'inactive',
  readingMs: 0,
  deviceId: `simulated-${Math.random().toString(36).slice(2, 12)}`,
  manufacturer: 'Google',
  simMccMnc: null,
  pdfReader: true,
  clipboard: '',
  visitMs: 0,
  contacts: demoAddressBook(),
  failingContactsPage: null,
  editorStatus: 'saved',
  nativeContacts: false,
  contactsViewFault: null,
  directDownload: false,
  developer: 'none',
  overTheAir: 'off',
  picksFolder: true,
  audioFails: false,
  endingMs: 250,
  keepsSystemCall: false,
  offline: false,
  storageFails: false,
  keyValuesFail: false,
  failing: [],
});
