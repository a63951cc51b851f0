import { AndroidHaptics, performAndroidHapticsAsync, selectionAsync } from 'expo-haptics';

/** Phones before Android 11 refuse some of these; nothing waits for a haptic or fails by one. */
async function feel(haptic: Promise<void>): Promise<void> {
  try {
    await haptic;
  } catch {}
}

const perform = (kind: AndroidHaptics) => void feel(performAndroidHapticsAsync(kind));

/** What a finger feels. */
export const haptics = {
  /** A new choice. */
  select: () => void feel(selectionAsync()),
  /** A switch that turned to a value. */
  toggle: (on: boolean) => perform(on ? AndroidHaptics.Toggle_On : AndroidHaptics.Toggle_Off),
  longPress: () => perform(AndroidHaptics.Long_Press),
  keyTap: () => perform(AndroidHaptics.Keyboard_Tap),
  confirm: () => perform(AndroidHaptics.Confirm),
  reject: () => perform(AndroidHaptics.Reject),
};
