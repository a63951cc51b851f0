import { useWindowDimensions } from 'react-native';
import { useSafeAreaInsets, type EdgeInsets } from 'react-native-safe-area-context';
import { useKeyboardHeight } from '@/platform/keyboard';
import { useFontScale } from '@/ui';

export type CallLayout = {
  /** The dock stands beside the rest: the window is too low for both. */
  sideways: boolean;
  /** The buttons are smaller. */
  compact: boolean;
  /** Only two turns are shown. */
  tight: boolean;
  /** What stands side by side goes one below the other. */
  stacked: boolean;
  /** Everything above the dock scrolls as one, and decoration is left out. */
  constrained: boolean;
  /** Only the caller, the warnings and the main buttons fit. */
  cramped: boolean;
  /** Half a screen: the controls of a live call stand in one row, without their names. */
  low: boolean;
  /** A reply is being typed, and there is room for little but the question that it answers. */
  typing: boolean;
  /** Keys that had to be scrolled to can't be pressed in time for a menu: first the notes give way, */
  hidesNotes: boolean;
  /** then who is on the call, which a reply being typed takes the place of as well, */
  hidesCaller: boolean;
  /** and in the end the recording switch. */
  hidesRecording: boolean;
  insets: EdgeInsets;
};

type CallRoom = {
  width: number;
  height: number;
  keyboardHeight: number;
  fontScale: number;
  /** The call's keypad is open. */
  keypad: boolean;
};

export function callLayout({ width, height, keyboardHeight, fontScale, keypad }: CallRoom) {
  const sideways = width > height && width >= 520 && height < 620;
  const room = height - keyboardHeight;
  const constrained = room < 700 || fontScale >= 1.3;
  const cramped = !sideways && room < 600 * fontScale;
  const typing = keyboardHeight > 0 && constrained;
  return {
    sideways,
    compact: room < 740 || fontScale >= 1.3 || keypad,
    tight: room < 620 || fontScale >= 1.6,
    stacked: (sideways ? width / 2 : width) < 360 || fontScale >= 1.3,
    constrained,
    cramped,
    low: !sideways && room < 500,
    typing,
    hidesNotes: keypad && constrained,
    hidesCaller: typing || (keypad && constrained && (sideways || cramped)),
    hidesRecording: keypad && cramped,
  };
}

/** `hasField`: a keyboard is the call's own, and not that of the screen beneath. */
export function useCallLayout(hasField: boolean, keypad: boolean): CallLayout {
  const { width, height } = useWindowDimensions();
  const keyboardHeight = useKeyboardHeight();
  const fontScale = useFontScale();
  const insets = useSafeAreaInsets();
  const covered = hasField ? keyboardHeight : 0;
  return { ...callLayout({ width, height, keyboardHeight: covered, fontScale, keypad }), insets };
}
