import { getRecordingPermissionsAsync } from 'expo-audio';
import { PermissionsAndroid } from 'react-native';

/** Once the system no longer asks, only the app's settings page can grant it. */
export type MicrophonePermission = { granted: boolean; canAskAgain: boolean };

export const readMicrophonePermission = (): Promise<MicrophonePermission> =>
  getRecordingPermissionsAsync();

/** Shows the system's prompt where it may. */
export async function requestMicrophonePermission(): Promise<MicrophonePermission> {
  const known = await readMicrophonePermission();
  if (known.granted) return known;
  // The audio library's own request would wait for the last one, which may have gone with its view.
  const answer = await PermissionsAndroid.request(PermissionsAndroid.PERMISSIONS.RECORD_AUDIO);
  return { granted: answer === 'granted', canAskAgain: answer !== 'never_ask_again' };
}
