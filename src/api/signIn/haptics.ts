import { AndroidHaptics, performAndroidHapticsAsync, selectionAsync } from 'expo-haptics';

/** What a finger feels when a sign-in begins, and how it ended. */
export const signInHaptics = {
  begin: () => void selectionAsync(),
  succeed: () => void performAndroidHapticsAsync(AndroidHaptics.Confirm),
  fail: () => void performAndroidHapticsAsync(AndroidHaptics.Reject),
};
