/*
 * Builds the module used when no native one is found. It starts from the common legacy answers and
 * adds the methods they leave out. Questions about state get a plain negative or unknown answer,
 * and requests that need the phone reject with UNAVAILABLE and a sentence fit to show. Stopping or
 * disconnecting resolves, as there is nothing to stop.
 */
import { VizezNativeError } from '../contract/errors';
import type { CommonModule } from '../contract/nativeModule';
import { idleVoiceState } from '../contract/voiceState';
import { legacyAnswers } from './legacyAnswers';

/**
 * Takes the sentence now but makes the error at each call, inside an async function, so the caller
 * sees a rejection and no synchronous throw.
 */
const refuse = (sentence: string) => async (): Promise<never> => {
  throw new VizezNativeError('UNAVAILABLE', sentence);
};

/** Stands in for a build without native code: its voice is idle, and it refuses every call. */
export function createUnavailableModule(): CommonModule {
  const noCalls = refuse('Install the latest native Vuvov build to make calls.');
  const noAnswer = refuse('Install the latest native Vuvov build to answer calls.');
  const noEnd = refuse('Install the latest native Vuvov build to end calls.');
  const noRoute = refuse('Install the latest native Vuvov build to change audio output.');
  // `enabled` is null and not false, as there is no API to ask. Both roles in getCapabilities
  // share this object.
  const noRole = { apiAvailable: false, enabled: null, integrationImplemented: false };
  return {
    ...legacyAnswers.common,
    getVoIPPushReady: async () => false,
    getDurableDeviceId: refuse('A native iVizez or Android build is required for device identity.'),
    getColdPushProof: refuse(
      'A native iVizez or Android build is required for the push credential proof.',
    ),
    bindVoiceOwner: noCalls,
    connectVoice: noCalls,
    startVoicePlacement: noCalls,
    endVoicePlacement: noCalls,
    provideVoiceMedia: noCalls,
    registerVoice: refuse('Install the latest native Vuvov build to receive calls.'),
    answerVoice: noAnswer,
    answerVoiceForCall: noAnswer,
    // Resolves to the same shared object each time, so a caller must not change it.
    getVoiceState: async () => idleVoiceState,
    endVoice: noEnd,
    endVoiceForCall: noEnd,
    // Unlike endVoice this resolves, so cleanup can run it without handling a refusal.
    disconnectVoice: async () => {},
    muteVoice: refuse('Install the latest native Vuvov build to mute calls.'),
    speakerVoice: noRoute,
    selectVoiceAudioEndpoint: noRoute,
    sendDigit: refuse('Install the latest native Vuvov build for the call keypad.'),
    getDoNotDisturb: async () => 'unknown',
    requestFocusPermission: async () => false,
    getCapabilities: async () => ({
      platform: 'android',
      nativeModuleLoaded: false,
      osVersion: 'unknown',
      contacts: { permission: 'unavailable' },
      cloudCalling: {
        nativeCallUiAvailable: false,
        integrationImplemented: false,
        transportConfigured: false,
      },
      defaultCalling: noRole,
      cellularDialer: noRole,
      speech: {
        onDeviceRecognitionAvailable: false,
        localeChecked: null,
        recognitionImplemented: false,
      },
      rawCarrierAudioAvailable: false,
    }),
    // The same word that getCapabilities gives for contacts, so the two agree. getContacts rejects
    // instead of giving an empty list, which would look like a phone without contacts.
    requestContactsPermission: async () => 'unavailable',
    playVoicePreview: refuse(
      'Voice previews need the VizezNative module in an iOS or Android build.',
    ),
    stopVoicePreview: async () => {},
    getContacts: refuse(
      'Device contacts need the VizezNative module in an iOS or Android development build.',
    ),
  };
}
