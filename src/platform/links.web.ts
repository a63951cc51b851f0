/*
 * Notes on the simulated phone what would have been opened. The attempt comes before the note, so
 * one that throws leaves nothing noted and rejects the promise.
 */
import type * as Phone from './links';
import { simulatedPhone } from './simulated/phone';

/** Only noted: the sandbox's addresses lead nowhere, and tests stay off the network. */
export const openAddress: typeof Phone.openAddress = async (url) => {
  simulatedPhone.attempt('openAddress');
  simulatedPhone.opened.push(url);
};

export const openAppSettings: typeof Phone.openAppSettings = async () => {
  simulatedPhone.attempt('openAppSettings');
  // One call thus makes three attempts: under its own name, under `openSystemPage` and under the
  // action.
  await openSystemPage('android.settings.APPLICATION_DETAILS_SETTINGS');
};

export const openSystemPage: typeof Phone.openSystemPage = async (action) => {
  simulatedPhone.attempt('openSystemPage');
  simulatedPhone.attempt(action);
  simulatedPhone.systemPages.push(action);
  simulatedPhone.visitElsewhere();
};
