/*
 * Holds fallback answers as ready-made methods. Binding lays both groups under an old module's own
 * methods, while the substitute for a build without native code takes only the common group. A
 * required method listed here is neither reported nor made to reject when a module lacks it, so
 * adding one hides its absence.
 */
import type { AndroidModule } from '../contract/nativeModule';

const nothing = async () => {};
const no = async () => false;
const none = async () => null;
const noAlerts = async () => ({ supported: false, permission: 'denied' });

/** The methods that the app can do without: each with the answer that does no harm. */
export const legacyAnswers = {
  common: {
    getNativeContract: async () => ({
      platform: 'android',
      version: 0,
      voiceStateEvents: false,
      mediaBackends: [],
      callSurfaces: {
        liveActivity: { supported: false, enabled: false },
        liveUpdate: { supported: false, progressStyle: false, promoted: false },
        fullScreenIntent: { allowed: true, settingsAvailable: false },
      },
    }),
    getAlertPushState: noAlerts,
    requestAlertPushPermission: noAlerts,
    getPendingOwnerAlert: none,
    acknowledgeOwnerAlert: nothing,
    getDurableVoIPPushReady: no,
    setCallSurface: nothing,
    acknowledgeCallSurfaceAction: nothing,
    // A new array for each call, so a caller that changes its copy does not affect the next.
    getPendingCallSurfaceActions: async () => [],
    openContactEditor: async () => ({ status: 'unavailable' }),
    playDialTone: nothing,
    stopDialTone: nothing,
    prepareDialTones: nothing,
    // Not async like the others: a subscriber needs the object with `remove` at once.
    addListener: () => ({ remove: () => {} }),
  },
  android: {
    getPushAvailable: no,
    openFullScreenIntentSettings: no,
    getAndroidInstallation: none,
    getSimMccMnc: none,
    openForwardingDialer: no,
    setCallerCards: nothing,
    showCallSurfacePreview: no,
  },
} satisfies Record<string, Partial<AndroidModule>>;
