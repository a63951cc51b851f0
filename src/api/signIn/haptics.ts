import { AndroidHaptics, performAndroidHapticsAsync, selectionAsync } from 'expo-haptics';

/** Phones before Android 11 refuse some of these; a sign-in goes on without them. */
async function feel(haptic: Promise<void>): Promise<void> {
  try {
    await haptic;
  } catch {}
}

/** What a finger feels when a sign-in begins, and how it ended. */
export const signInHaptics = {
  begin: () => void feel(selectionAsync()),
  succeed: () => void feel(performAndroidHapticsAsync(AndroidHaptics.Confirm)),
  fail: () => void feel(performAndroidHapticsAsync(AndroidHaptics.Reject)),
};
