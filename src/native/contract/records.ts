/** How the module describes itself. */
export type NativeContract = {
  platform: 'android' | 'ios';
  version: number;
  /** False for a module that has to be polled. */
  voiceStateEvents: boolean;
  mediaBackends: string[];
  callSurfaces: {
    liveActivity: { supported: boolean; enabled: boolean };
    liveUpdate: { supported: boolean; progressStyle: boolean; promoted: boolean };
    /** Whether calls may ring full screen, and whether the page that allows it can be opened. */
    fullScreenIntent: { allowed: boolean; settingsAvailable: boolean };
  };
};

export type AlertPushState = {
  supported: boolean;
  /** "granted", "denied", "undetermined" or another word of the platform. */
  permission: string;
  enrollmentId?: string;
  environment?: string;
  token?: string;
};

/** An alert that the owner opened and the app has not taken yet. */
export type PendingOwnerAlert = { id: string; url: string };

export type DoNotDisturb = 'active' | 'inactive' | 'unknown';

export type ContactsPermission =
  | 'granted'
  | 'limited'
  | 'undetermined'
  | 'denied'
  | 'restricted'
  | 'unavailable';

type SystemRole = {
  apiAvailable: boolean;
  enabled: boolean | null;
  integrationImplemented: boolean;
};

export type NativeCapabilities = {
  platform: string;
  nativeModuleLoaded: boolean;
  osVersion: string;
  contacts: { permission: ContactsPermission };
  cloudCalling: {
    nativeCallUiAvailable: boolean;
    integrationImplemented: boolean;
    transportConfigured: boolean;
    incomingNotificationAvailable?: boolean;
  };
  defaultCalling: SystemRole;
  cellularDialer: SystemRole;
  speech: {
    onDeviceRecognitionAvailable: boolean;
    localeChecked: boolean | null;
    recognitionImplemented: boolean;
  };
  rawCarrierAudioAvailable: boolean;
};

export type NativeContact = {
  id: string;
  displayName: string;
  vizezNumbers: string[];
  emailAddresses: string[];
  /** One for each number. */
  vizezLabels?: string[];
  /** The device account and record that the contact comes from. */
  source?: { accountLabel: string; accountId: string; recordId: string };
};

export type NativeContactPage = {
  contacts: NativeContact[];
  permission: ContactsPermission;
  nextCursor: string | null;
};

export type NativeContactRead = {
  contacts: NativeContact[];
  permission: ContactsPermission;
  truncated: boolean;
};

/** "closed" doesn't tell whether the contact was saved. */
export type ContactEditorOutcome = {
  status: 'saved' | 'cancelled' | 'closed' | 'denied' | 'unavailable';
};

export type AndroidInstallation = {
  directDownload: boolean;
  packageName: string;
  versionCode: number;
  versionName: string;
  certificateSha256: string;
  installer: string | null;
};
