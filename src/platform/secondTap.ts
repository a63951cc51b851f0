import type { GestureResponderEvent, PressableProps } from 'react-native';

const SECOND_TAP_MS = 400;
/** Nobody aims any sooner at what a press has brought into sight. */
const LOOK_MS = 250;
const SAME_PLACE_DP = 30;

/** Where the finger last came down. */
let down = { at: -Infinity, x: 0, y: 0 };
/** Where it did for the last press that counted, and until when another one there doesn't. */
let accepted = { until: -Infinity, x: 0, y: 0 };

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
    down.at < accepted.until &&
    Math.hypot(down.x - accepted.x, down.y - accepted.y) < SAME_PLACE_DP;
  if (!isSecondTap) {
    // A busy app acts late, and by then the second tap may not have come yet.
    const until = Math.max(down.at + SECOND_TAP_MS, performance.now() + LOOK_MS);
    accepted = { x: down.x, y: down.y, until };
  }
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
