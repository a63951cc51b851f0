/*
 * Gathers the phone's functions for screens and services in one object whose methods pass straight
 * to the native module. Methods that only Android has go through `androidModule()` and give a
 * plain null or false where there is none. Contacts take the route through the paging and limit
 * checks, and key tones drop their failures.
 */
import { androidModule, vizezNativeBinding } from './binding/binding';
import { openSystemContactEditor, readDeviceContacts } from './deviceContacts';

/**
 * Looked up at each call, so that importing this object doesn't ask for the binding yet.
 */
const bound = () => vizezNativeBinding().module;

/** A key's tone is never worth a failure. */
function sound(play: () => Promise<void>): void {
  // The async wrapper turns an error thrown at once, such as one from `bound()`, into a rejection,
  // so that one `catch` covers both.
  (async () => play())().catch(() => {});
}

/** What screens and services ask of the phone, apart from calls: those go through `@/voice`. */
export const vizezNative = {
  getNativeContract: () => bound().getNativeContract(),
  getCapabilities: (options: unknown = null) => bound().getCapabilities(options),
  // A missing module and an empty answer both come out as null, so a caller can't tell them apart.
  getAndroidInstallation: async () => (await androidModule()?.getAndroidInstallation()) ?? null,

  getDurableDeviceId: () => bound().getDurableDeviceId(),
  getColdPushProof: () => bound().getColdPushProof(),
  getPushAvailable: async () => (await androidModule()?.getPushAvailable()) ?? false,
  getVoIPPushReady: () => bound().getVoIPPushReady(),
  getDurableVoIPPushReady: () => bound().getDurableVoIPPushReady(),
  bindVoiceOwner: (accountId: string, deviceId: string, apiBaseUrl: string) =>
    bound().bindVoiceOwner(accountId, deviceId, apiBaseUrl),

  getAlertPushState: () => bound().getAlertPushState(),
  requestAlertPushPermission: () => bound().requestAlertPushPermission(),
  getPendingOwnerAlert: () => bound().getPendingOwnerAlert(),
  acknowledgeOwnerAlert: (id: string) => bound().acknowledgeOwnerAlert(id),
  onAlertPushState: (listener: () => void) => bound().addListener('onAlertPushState', listener),
  onOwnerAlertOpen: (listener: () => void) => bound().addListener('onOwnerAlertOpen', listener),

  getDoNotDisturb: () => bound().getDoNotDisturb(),
  requestFocusPermission: () => bound().requestFocusPermission(),
  openFullScreenIntentSettings: async () =>
    (await androidModule()?.openFullScreenIntentSettings()) ?? false,

  getSimMccMnc: async () => (await androidModule()?.getSimMccMnc()) ?? null,
  openForwardingDialer: async (code: string) =>
    (await androidModule()?.openForwardingDialer(code)) ?? false,

  requestContactsPermission: () => bound().requestContactsPermission(),
  // Without a limit the read may be paged. A limit of 0 isn't taken for a missing one and is
  // refused with a RangeError.
  getContacts: (options?: { limit?: number }) => readDeviceContacts(bound(), options?.limit),
  openContactEditor: (contact: { name: string; number: string }) =>
    openSystemContactEditor(bound(), contact),

  // Gives nothing to wait for: the caller learns neither when the tone has played nor whether it
  // did.
  playDialTone: (key: string) => sound(() => bound().playDialTone(key)),
  stopDialTone: () => sound(() => bound().stopDialTone()),
  prepareDialTones: (keypadShown: boolean) => sound(() => bound().prepareDialTones(keypadShown)),
  // Unlike the tones, a preview hands its promise back, so its failure is the caller's to handle.
  playVoicePreview: (audio: string) => bound().playVoicePreview(audio),
  stopVoicePreview: () => bound().stopVoicePreview(),
};
