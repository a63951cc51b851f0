import { isVizezNativeError } from '@/native';
import { openAppSettings } from '@/platform/links';

/** Once Android no longer asks for the microphone, it can be allowed there alone. */
export const microphoneSettings = {
  action: 'Settings',
  onPress: () => void openAppSettings().catch(() => {}),
};

/** What a snackbar offers for a failure, where a denied microphone was the cause. */
export function microphoneFix(failure: unknown) {
  if (!isVizezNativeError(failure, 'MICROPHONE_DENIED')) return undefined;
  const { action: label, onPress } = microphoneSettings;
  return { label, onPress, anyAccount: true } as const;
}
