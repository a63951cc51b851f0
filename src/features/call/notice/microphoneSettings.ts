import { openAppSettings } from '@/platform/links';

/** Once Android no longer asks for the microphone, it can be allowed there alone. */
export const microphoneSettings = {
  action: 'Settings',
  onPress: () => void openAppSettings().catch(() => {}),
};
