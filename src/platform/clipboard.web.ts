import { setStringAsync } from 'expo-clipboard';
import type * as Phone from './clipboard';
import { simulatedPhone } from './simulated/phone';

export const confirmsCopies = false;

export const readClipboard: typeof Phone.readClipboard = async () => {
  simulatedPhone.attempt('readClipboard');
  try {
    return await navigator.clipboard.readText();
  } catch {
    return simulatedPhone.clipboard;
  }
};

/** A browser's clipboard shows no preview, so nothing has to be kept out of it. */
export const writeClipboard: typeof Phone.writeClipboard = async (text) => {
  simulatedPhone.attempt('writeClipboard');
  if (typeof document !== 'undefined' && !(await setStringAsync(text))) {
    throw new Error('The clipboard took nothing.');
  }
  simulatedPhone.clipboard = text;
};
