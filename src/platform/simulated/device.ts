/*
 * Answers the app's questions about the phone, its capabilities and its installation, partly with
 * fixed values and partly from the shared system state. State is read anew on each call, so a
 * changed switch shows in the next answer. The methods that open another app or a settings page
 * record what was opened and then send the user away from the app.
 */
import { knownContactsPermission } from './contacts';
import { installationOf } from './installation';
import { lineMediaBackend } from './lineProtocol';
import type { System } from './system';

/**
 * `enabled` is null and not false: with no API there is nothing to be on or off.
 */
const absent = { apiAvailable: false, enabled: null, integrationImplemented: false };

/** What the native module tells of the phone, and the system's pages that it opens. */
export function deviceMethods(system: System) {
  return {
    getNativeContract: async () => ({
      platform: 'android',
      version: 3,
      voiceStateEvents: true,
      mediaBackends: [lineMediaBackend],
      callSurfaces: {
        liveActivity: { supported: false, enabled: false },
        liveUpdate: { supported: false, progressStyle: false, promoted: false },
        fullScreenIntent: { allowed: system.fullScreenCalls, settingsAvailable: true },
      },
    }),
    // Contacts and notifications follow the system's current permissions; the rest is fixed.
    // Notifications count as available only when they are exactly "granted".
    getCapabilities: async () => ({
      platform: 'android',
      nativeModuleLoaded: true,
      osVersion: '16',
      contacts: { permission: knownContactsPermission(system) },
      cloudCalling: {
        nativeCallUiAvailable: true,
        integrationImplemented: true,
        transportConfigured: true,
        incomingNotificationAvailable: system.notifications === 'granted',
      },
      defaultCalling: absent,
      cellularDialer: absent,
      speech: {
        onDeviceRecognitionAvailable: false,
        localeChecked: null,
        recognitionImplemented: false,
      },
      rawCarrierAudioAvailable: false,
    }),
    getDoNotDisturb: async () => system.doNotDisturb,
    // Android tells of do-not-disturb without being given a permission.
    requestFocusPermission: async () => true,
    getSimMccMnc: async () => system.simMccMnc,
    getAndroidInstallation: async () => installationOf(system),

    getDurableDeviceId: async () => system.deviceId,
    // Built from the device id alone, so the same device always gives the same proof: id "a1"
    // gives "proof-of-a1".
    getColdPushProof: async () => `proof-of-${system.deviceId}`,
    // The line stays open behind a hidden page, as push reaches an app that is away.
    getPushAvailable: async () => true,
    getVoIPPushReady: async () => true,
    getDurableVoIPPushReady: async () => true,

    async openForwardingDialer(code: string) {
      // The code is recorded before the visit begins, so whatever the visit sets off can already
      // find it. The answer says that the dialer was opened, not that the code was dialed.
      system.dialed.push(code);
      system.visitElsewhere();
      return true;
    },
    async openFullScreenIntentSettings() {
      // The page is kept under the name of Android's settings action, in the order of opening.
      system.systemPages.push('android.settings.MANAGE_APP_USE_FULL_SCREEN_INTENT');
      system.visitElsewhere();
      return true;
    },
  };
}
