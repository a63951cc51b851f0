import { startActivityAsync } from 'expo-intent-launcher';
import { Linking } from 'react-native';

/** Hands a web, mail or other address to the app that serves it. Fails where none does. */
export async function openAddress(url: string): Promise<void> {
  await Linking.openURL(url);
}

/** The app's own page in the system's settings. */
export async function openAppSettings(): Promise<void> {
  await Linking.openSettings();
}

/** Starts an intent by its action. Fails at once where nothing serves it, else settles on return. */
export async function openSystemPage(action: string): Promise<void> {
  await startActivityAsync(action);
}
