import { AndroidHaptics, performAndroidHapticsAsync } from 'expo-haptics';

/** What a finger feels when a switch turns to a value. */
export const toggleHaptic = (on: boolean) =>
  void performAndroidHapticsAsync(on ? AndroidHaptics.Toggle_On : AndroidHaptics.Toggle_Off);
