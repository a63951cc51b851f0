import { getRecordingPermissionsAsync, requestRecordingPermissionsAsync } from 'expo-audio';

/** Once the system no longer asks, only the app's settings page can grant it. */
export type MicrophonePermission = { granted: boolean; canAskAgain: boolean };

export const readMicrophonePermission = (): Promise<MicrophonePermission> =>
  getRecordingPermissionsAsync();

/** Shows the system's prompt where it may. */
export async function requestMicrophonePermission(): Promise<MicrophonePermission> {
  // Even a request that needs no prompt takes the app out of the foreground for a moment.
  const known = await readMicrophonePermission();
  return known.granted ? known : requestRecordingPermissionsAsync();
}
