import { Keyboard, type HostInstance } from 'react-native';
import { moveReaderFocus } from '@/platform/readerFocus';

/** A second tap within this time comes before the first one's sheet could. */
const OPEN_GUARD_MS = 1500;

export type Opener = {
  element: { readonly current: HostInstance | null };
  /** Whether the screen that holds the element is the focused one. */
  isFocused: () => boolean;
};

/** The screen's going and the end of its native transition come in either order. */
type FocusReturn = Opener & { unmounted: boolean; nativeFinished: boolean; frame?: number };

type Presence = { at: number; mounted: boolean; focus?: FocusReturn };

/** Keeps one call's details open at a time, and leads a screen reader back to what opened them. */
export function createDetailsPresence() {
  let presence: Presence | undefined;
  let pending: FocusReturn | undefined;

  function returnFocusWhenGone(focus: FocusReturn) {
    if (!focus.unmounted || !focus.nativeFinished || focus.frame !== undefined) return;
    focus.frame = requestAnimationFrame(() => {
      if (pending !== focus) return;
      pending = undefined;
      const element = focus.element.current;
      if (presence || !focus.isFocused() || !element) return;
      Keyboard.dismiss();
      moveReaderFocus(element);
    });
  }

  return {
    /** Tells whether details may open now, and if so expects them. */
    beginOpening(opener?: Opener): boolean {
      if (presence && (presence.mounted || Date.now() - presence.at < OPEN_GUARD_MS)) return false;
      Keyboard.dismiss();
      if (pending?.frame !== undefined) cancelAnimationFrame(pending.frame);
      pending = opener && { ...opener, unmounted: false, nativeFinished: false };
      presence = { at: Date.now(), mounted: false, focus: pending };
      return true;
    },

    /** What one details screen reports of its life. */
    screen() {
      let own: Presence | undefined;
      return {
        /** Gives the function that reports the loss of focus. */
        focused(): () => void {
          own ??= { at: Date.now(), mounted: true, focus: presence?.focus };
          presence = own;
          pending = own.focus;
          if (pending) pending.nativeFinished = false;
          return () => {
            if (presence === own) presence = undefined;
          };
        },
        gone() {
          if (!own?.focus) return;
          own.focus.unmounted = true;
          returnFocusWhenGone(own.focus);
        },
      };
    },

    transitionFinished() {
      if (pending?.isFocused()) {
        pending.nativeFinished = true;
        returnFocusWhenGone(pending);
      } else if (pending?.unmounted) {
        pending = undefined;
      }
    },
  };
}
