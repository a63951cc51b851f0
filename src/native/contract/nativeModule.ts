import type { CallerCard, CallSurfacePayload } from './callSurface';
import type {
  AlertPushState,
  AndroidInstallation,
  ContactEditorOutcome,
  ContactsPermission,
  DoNotDisturb,
  NativeCapabilities,
  NativeContactPage,
  NativeContactRead,
  NativeContract,
  PendingOwnerAlert,
} from './records';
import type { EndedInvitations, RoomAdmission } from './roomAdmission';

export const nativeContractVersion = 3;

export const nativeEvents = {
  common: ['onVoiceState', 'onCallSurfaceAction', 'onAlertPushState', 'onOwnerAlertOpen'],
  android: ['onConversationTelemetry'],
} as const;

export type NativeEvent = (typeof nativeEvents)[keyof typeof nativeEvents][number];
export type NativeSubscription = { remove(): void };

/** What the phone's module `VizezNative` offers on every platform. */
export type CommonMethods = {
  getAlertPushState(): Promise<AlertPushState>;
  requestAlertPushPermission(): Promise<AlertPushState>;
  getPendingOwnerAlert(): Promise<PendingOwnerAlert | null>;
  acknowledgeOwnerAlert(id: string): Promise<void>;
  getNativeContract(): Promise<NativeContract>;
  getDoNotDisturb(): Promise<DoNotDisturb>;
  requestFocusPermission(): Promise<boolean>;
  getCapabilities(options: unknown): Promise<NativeCapabilities>;
  requestContactsPermission(): Promise<ContactsPermission | 'blocked'>;
  getContacts(limit: number): Promise<NativeContactRead>;
  openContactEditor(name: string, number: string): Promise<ContactEditorOutcome>;
  /** Takes a clip as Base64 and resolves when it has been played. */
  playVoicePreview(audio: string): Promise<void>;
  stopVoicePreview(): Promise<void>;
  getVoIPPushReady(): Promise<boolean>;
  getDurableDeviceId(): Promise<string>;
  getColdPushProof(): Promise<unknown>;
  getDurableVoIPPushReady(): Promise<boolean>;
  /** "reset" means that an earlier registration no longer holds. */
  bindVoiceOwner(accountId: string, deviceId: string, apiBaseUrl: string): Promise<string>;
  registerVoice(token: string): Promise<void>;
  /**
   * The id of the system call made for the admission; anything but text means there is none. The app
   * has asked for the microphone before.
   */
  connectVoice(admission: RoomAdmission): Promise<unknown>;
  /** Starts the outgoing system call before the service knows of it, and gives its id. */
  startVoicePlacement(display: { displayName: string; displayHandle: string }): Promise<string>;
  endVoicePlacement(placementId: string, reason: string): Promise<void>;
  provideVoiceMedia(systemCallId: string, admission: RoomAdmission): Promise<void>;
  /**
   * Both answers ask for the microphone themselves, as a call is also answered outside the app. A
   * refusal is "MICROPHONE_DENIED", and the call rings on.
   */
  answerVoice(): Promise<void>;
  answerVoiceForCall(sid: string): Promise<void>;
  getVoiceState(): Promise<unknown>;
  endVoice(): Promise<void>;
  endVoiceForCall(sid: string): Promise<void>;
  disconnectVoice(): Promise<void>;
  muteVoice(muted: boolean): Promise<void>;
  speakerVoice(on: boolean): Promise<void>;
  selectVoiceAudioEndpoint(id: string): Promise<void>;
  sendDigit(digit: string): Promise<void>;
  playDialTone(key: string): Promise<void>;
  stopDialTone(): Promise<void>;
  prepareDialTones(keypadShown: boolean): Promise<void>;
  setCallSurface(payload: CallSurfacePayload | null): Promise<void>;
  getPendingCallSurfaceActions(): Promise<unknown[]>;
  acknowledgeCallSurfaceAction(id: string): Promise<void>;
};

export type AndroidMethods = {
  getSimMccMnc(): Promise<string | null>;
  openForwardingDialer(code: string): Promise<boolean>;
  getAndroidInstallation(): Promise<AndroidInstallation | null>;
  /** Whether this installation receives push by itself, and so has a device id and a proof. */
  getPushAvailable(): Promise<boolean>;
  rotateVoiceToken(token: string): Promise<void>;
  disconnectVoiceIfIdle(): Promise<void>;
  retrySystemCallEnd(systemCallId: string): Promise<void>;
  requestCallNotificationPermission(): Promise<boolean>;
  openFullScreenIntentSettings(): Promise<boolean>;
  setCallerCards(cards: readonly CallerCard[]): Promise<void>;
  showCallSurfacePreview(surface: string, variant: string | null): Promise<boolean>;
};

/** Used where a module has them, and never made up for. */
export type OptionalMethods = {
  getContactsPage?(limit: number, cursor: string | null): Promise<NativeContactPage>;
  reconcileIncomingVoice?(ended: EndedInvitations): Promise<void>;
};

export type CommonModule = CommonMethods &
  OptionalMethods & {
    addListener(event: NativeEvent, listener: (payload: unknown) => void): NativeSubscription;
  };

export type AndroidModule = CommonModule & AndroidMethods;

export const nativeMethods = {
  common: [
    'getAlertPushState',
    'requestAlertPushPermission',
    'getPendingOwnerAlert',
    'acknowledgeOwnerAlert',
    'getNativeContract',
    'getDoNotDisturb',
    'requestFocusPermission',
    'getCapabilities',
    'requestContactsPermission',
    'getContacts',
    'openContactEditor',
    'playVoicePreview',
    'stopVoicePreview',
    'getVoIPPushReady',
    'getDurableDeviceId',
    'getColdPushProof',
    'getDurableVoIPPushReady',
    'bindVoiceOwner',
    'registerVoice',
    'connectVoice',
    'startVoicePlacement',
    'endVoicePlacement',
    'provideVoiceMedia',
    'answerVoice',
    'answerVoiceForCall',
    'getVoiceState',
    'endVoice',
    'endVoiceForCall',
    'disconnectVoice',
    'muteVoice',
    'speakerVoice',
    'selectVoiceAudioEndpoint',
    'sendDigit',
    'playDialTone',
    'stopDialTone',
    'prepareDialTones',
    'setCallSurface',
    'getPendingCallSurfaceActions',
    'acknowledgeCallSurfaceAction',
  ],
  android: [
    'getSimMccMnc',
    'openForwardingDialer',
    'getAndroidInstallation',
    'getPushAvailable',
    'rotateVoiceToken',
    'disconnectVoiceIfIdle',
    'retrySystemCallEnd',
    'requestCallNotificationPermission',
    'openFullScreenIntentSettings',
    'setCallerCards',
    'showCallSurfacePreview',
  ],
} as const satisfies { common: (keyof CommonMethods)[]; android: (keyof AndroidMethods)[] };

export type NativeMethod = keyof CommonMethods | keyof AndroidMethods;
