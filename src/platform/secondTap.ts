import type { GestureResponderEvent, NativeTouchEvent, PressableProps } from 'react-native';

const SECOND_TAP_MS = 400;
/** Nobody aims any sooner than this at what a press has brought into sight. */
export const LOOK_MS = 250;
const SAME_PLACE_DP = 30;

type Touch = Pick<NativeTouchEvent, 'timestamp' | 'pageX' | 'pageY'>;

export type FingerDown = { at: number; x: number; y: number };

/** Where the finger last came down. */
let down: FingerDown = { at: -Infinity, x: 0, y: 0 };
/** Where it did for the last press that counted, and until when another one there doesn't. */
let accepted = { until: -Infinity, x: 0, y: 0, repeatedly: false };

export function fingerDown({ nativeEvent }: { nativeEvent: Touch }): FingerDown {
  // The touch's own time, which has the same clock: a busy app hears of it only later.
  down = { at: nativeEvent.timestamp, x: nativeEvent.pageX, y: nativeEvent.pageY };
  return down;
}

/** What is there to be tapped `repeatedly` takes every tap, unless the first was on something else. */
const isSecondTap = (repeatedly: boolean) =>
  down.at < accepted.until &&
  !(repeatedly && accepted.repeatedly) &&
  Math.hypot(down.x - accepted.x, down.y - accepted.y) < SAME_PLACE_DP;

/**
 * Whether the press that ends now counts. The second tap of a double tap doesn't: it would hit
 * whatever the first one has brought under the finger.
 */
export function countsAsPress(repeatedly = false): boolean {
  if (isSecondTap(repeatedly)) return false;
  const { at, x, y } = down;
  const press = { until: Infinity, x, y, repeatedly };
  accepted = press;
  // On a slow phone an impatient second tap comes before the first has shown anything.
  noteOwnersDoing(() => {
    press.until = Math.max(at + SECOND_TAP_MS, performance.now() + LOOK_MS);
  });
  return true;
}

let undrawn = 0;

/** For a press, a letter or a way back: what changes until the next drawing is its outcome. */
export function noteOwnersDoing(onceDrawn?: () => void): void {
  undrawn += 1;
  whenDrawn(() => {
    undrawn -= 1;
    onceDrawn?.();
  });
}

/** Whether what changes now has been brought by the owner, who expects it. */
export const isOwnersDoing = () => undrawn > 0;

/** Whether a double tap may still be under way, for what comes without its place. */
export const secondTapMayCome = () => performance.now() < accepted.until;

/** A frame begins once the one before it has been drawn. */
export function whenDrawn(then: () => void): void {
  requestAnimationFrame(() => requestAnimationFrame(then));
}

/** A screen reader and a keyboard press without a finger. */
function byFinger(event: GestureResponderEvent | undefined): boolean {
  // The browser's click counts its taps instead.
  const { changedTouches, detail }: { changedTouches?: unknown[]; detail?: number } =
    event?.nativeEvent ?? {};
  return Boolean(changedTouches?.length || detail);
}

type Presses = Pick<PressableProps, 'onPress' | 'onPressIn' | 'onLongPress'>;
type Guarded = { [Name in keyof Presses]: NonNullable<Presses[Name]> };

/**
 * The same handlers, less second taps and what `isAimed` refuses. Keys may act as soon as they are
 * touched.
 */
export function withoutSecondTaps(
  { onPress, onPressIn, onLongPress }: Presses,
  repeatedly = false,
  isAimed: (down: FingerDown) => boolean = () => true,
): Guarded {
  const guarded = (act: Presses['onPress']) =>
    act
      ? (event: GestureResponderEvent) => {
          if (!byFinger(event) || (isAimed(down) && countsAsPress(repeatedly))) act(event);
        }
      : undefined;
  return {
    onPress: guarded(onPress),
    onLongPress: guarded(onLongPress),
    onPressIn(event) {
      if (byFinger(event)) {
        fingerDown(event);
        if (repeatedly && isSecondTap(repeatedly)) return;
      }
      onPressIn?.(event);
    },
  };
}
