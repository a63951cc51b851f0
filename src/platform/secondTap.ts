import type { GestureResponderEvent, PressableProps } from 'react-native';

const SECOND_TAP_MS = 400;
const SAME_PLACE_DP = 30;

const never = { at: -Infinity, x: 0, y: 0 };

/** Where the finger last came down, and where it did for the last press that counted. */
let down = never;
let accepted = never;

export function fingerDown({ nativeEvent }: GestureResponderEvent): void {
  // The touch's own time, which has the same clock: a busy app hears of it only later.
  down = { at: nativeEvent.timestamp, x: nativeEvent.pageX, y: nativeEvent.pageY };
}

/**
 * Whether the press that ends now counts. The second tap of a double tap doesn't: it would hit
 * whatever the first one has brought under the finger.
 */
export function countsAsPress(): boolean {
  const isSecondTap =
    down.at - accepted.at < SECOND_TAP_MS &&
    Math.hypot(down.x - accepted.x, down.y - accepted.y) < SAME_PLACE_DP;
  if (!isSecondTap) accepted = { ...down, at: performance.now() };
  return !isSecondTap;
}

/** A screen reader and a keyboard press without a finger. */
function byFinger(event: GestureResponderEvent | undefined): boolean {
  // The browser's click counts its taps instead.
  const { changedTouches, detail }: { changedTouches?: unknown[]; detail?: number } =
    event?.nativeEvent ?? {};
  return Boolean(changedTouches?.length || detail);
}

type Presses = Pick<PressableProps, 'onPress' | 'onPressIn' | 'onLongPress'>;

/** The same handlers, less second taps, unless the control is there to be tapped `repeatedly`. */
export function withoutSecondTaps(
  { onPress, onPressIn, onLongPress }: Presses,
  repeatedly = false,
): Presses {
  const guarded = (act: Presses['onPress']) =>
    act &&
    ((event: GestureResponderEvent) => {
      if (!byFinger(event) || countsAsPress() || repeatedly) act(event);
    });
  return {
    onPress: guarded(onPress),
    onLongPress: guarded(onLongPress),
    onPressIn(event) {
      if (byFinger(event)) fingerDown(event);
      onPressIn?.(event);
    },
  };
}
