import { useFocusEffect } from 'expo-router';
import { useCallback } from 'react';
import { useKeyboardWatchSwitch } from './keyboardViews';

let screensInNeed = 0;

/**
 * Watches the keyboard for the views of `keyboardViews` while the calling screen is focused.
 * Watching changes how the whole window makes room for it, so other screens go without.
 */
export function useFocusedKeyboard(): void {
  const watch = useKeyboardWatchSwitch();
  useFocusEffect(
    useCallback(() => {
      screensInNeed += 1;
      if (screensInNeed === 1) watch(true);
      return () => {
        screensInNeed -= 1;
        if (screensInNeed === 0) watch(false);
      };
    }, [watch]),
  );
}
