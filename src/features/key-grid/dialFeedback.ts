import { useEffect } from 'react';
import { vizezNative } from '@/native';
import { haptics } from '@/platform/haptics';

/** What a key sounds and feels like. */
export const dialFeedback = {
  keyDown(key: string) {
    haptics.keyTap();
    vizezNative.playDialTone(key);
  },
  keyCancel: () => vizezNative.stopDialTone(),
  /** During a call the tone goes to the other side, and none is played here. */
  callKeyDown: () => haptics.keyTap(),
};

/** Keeps the tones ready while a pad is shown, so that the first key sounds without delay. */
export function useDialTones(): void {
  useEffect(() => {
    vizezNative.prepareDialTones(true);
    return () => vizezNative.prepareDialTones(false);
  }, []);
}
