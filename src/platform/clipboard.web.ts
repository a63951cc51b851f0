import { setStringAsync } from 'expo-clipboard';
import type * as Phone from './clipboard';

export const confirmsCopies = false;

/** A browser's clipboard shows no preview, so nothing has to be kept out of it. */
export const writeClipboard: typeof Phone.writeClipboard = async (text) => {
  if (!(await setStringAsync(text))) throw new Error('The clipboard took nothing.');
};
