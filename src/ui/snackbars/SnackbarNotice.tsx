/*
 * Shows one queue entry as a notice that can be read, acted on or swiped away. Timer, swipe and
 * action button all lead to settleSnackbar with the entry's id, and since the queue ignores an id
 * that is gone, two of them may come close together without harm. The timer learns of a resting
 * finger through the shared touched ref, while the swipe moves a shared value that the animated
 * style reads. The host keys the notice by entry id, so a new entry starts with a fresh timer, ref
 * and offset.
 */
import { useEffect, useRef, type RefObject } from 'react';
import { useWindowDimensions, type View } from 'react-native';
import { Gesture, GestureDetector, GestureHandlerRootView } from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { readingTime } from '@/platform/readingTime';
import { useCover } from '@/platform/seenFirst';
import { ActionLabel, actionHeight, MaterialButton, useDisplayScale } from '../controls';
import { Enter, springTo } from '../motion';
import { T } from '../text';
import { useReducedMotion, useTokens } from '../theme';
import { performSnackbarAction, settleSnackbar, type SnackbarEntry } from './snackbarQueue';

const shortMs = 4_000;
const longMs = 10_000;
/** A finger that is on it as its time runs out gets this long to finish its press. */
const lastPressMs = 1_000;

/** How far, or how fast in units a second, a notice is pushed aside to be gone. */
const swipe = { distance: 96, speed: 800 };

/** One showing of a notice. It ends by itself, by a swipe or by its action. */
export function SnackbarNotice({ entry: { id, message, action } }: { entry: SnackbarEntry }) {
  const { elevation, material, space } = useTokens();
  // The label's length is weighed with the font scale: "Try again" has 9 characters, so it stays
  // beside the message at scale 1 (9), but goes below it at scale 2 (18, which is over 16).
  const display = useDisplayScale();
  // A ref, not state: the timer must read the value of the moment it fires, and a touch needs no
  // new render.
  const touched = useRef(false);
  // If endOffers takes the action away during the showing, the id stays but the time falls from
  // longMs to shortMs, which starts the timer afresh.
  useShowingTime(id, action ? longMs : shortMs, touched);
  const touch = (on: boolean) => () => void (touched.current = on);
  const notice = useRef<View>(null);
  useCover(id, { view: notice });
  const { gesture, aside } = useSwipeAside(() => settleSnackbar(id));
  // A long label gets a line of its own, as the message would else have no room.
  const stacked = (action?.label.length ?? 0) * display.fontScale > 16;
  return (
    <GestureHandlerRootView style={{ width: '100%', maxWidth: 600 }}>
      <GestureDetector gesture={gesture}>
        <Animated.View
          ref={notice}
          onTouchStart={touch(true)}
          onTouchEnd={touch(false)}
          onTouchCancel={touch(false)}
          style={[{ padding: space.md }, aside]}
        >
          <Enter
            style={{
              flexDirection: stacked ? 'column' : 'row',
              alignItems: stacked ? 'flex-end' : 'center',
              minHeight: 48,
              paddingStart: space.lg,
              paddingEnd: action ? space.sm : space.lg,
              borderRadius: 4,
              backgroundColor: material.inverseSurface,
              boxShadow: elevation.raised,
            }}
          >
            <T
              variant="bodyMedium"
              style={{
                color: material.inverseOnSurface,
                paddingVertical: 14,
                ...(stacked
                  ? { alignSelf: 'stretch', paddingBottom: 0, paddingEnd: space.sm }
                  : { flex: 1 }),
              }}
            >
              {message}
            </T>
            {action && (
              <MaterialButton
                colors={{ content: material.inversePrimary }}
                minHeight={actionHeight('s', display)}
                onceSeen={action.label}
                onPress={() => performSnackbarAction(id)}
                style={{ paddingHorizontal: space.md, marginVertical: space.xs }}
              >
                <ActionLabel label={action.label} size="s" />
              </MaterialButton>
            )}
          </Enter>
        </Animated.View>
      </GestureDetector>
    </GestureHandlerRootView>
  );
}

/** Ends the showing in time. One that another host took over ends nothing. */
function useShowingTime(id: number, ms: number, touched: RefObject<boolean>): void {
  useEffect(() => {
    let current = true;
    let timer: ReturnType<typeof setTimeout> | undefined;
    const settle = () => settleSnackbar(id);
    // Looks at the finger just once. A finger still down puts the end off by lastPressMs, after
    // which the notice goes even if it is still held.
    const end = () => {
      if (touched.current) timer = setTimeout(settle, lastPressMs);
      else settle();
    };
    // The time comes back asynchronously, so the notice may have gone before there is a timer to
    // clear; the current flag keeps a late answer from starting one.
    void readingTime(ms).then((time) => {
      if (current) timer = setTimeout(end, time);
    });
    // Only stops the clock and leaves the entry queued, so whichever host shows it next gives it a
    // full time of its own.
    return () => {
      current = false;
      clearTimeout(timer);
    };
  }, [id, ms, touched]);
}

function useSwipeAside(onGone: () => void) {
  const still = useReducedMotion();
  const { width } = useWindowDimensions();
  const offset = useSharedValue(0);
  // The pan begins only after 12 units sideways, which leaves smaller movements to the press on
  // the action.
  const gesture = Gesture.Pan()
    .activeOffsetX([-12, 12])
    .onUpdate(({ translationX }) => {
      offset.value = translationX;
    })
    .onEnd(({ translationX, velocityX }) => {
      // Either measure is enough: a slow drag of 100 units counts, and so does a flick of 30 units
      // at 900 a second.
      const gone = Math.abs(translationX) > swipe.distance || Math.abs(velocityX) > swipe.speed;
      // With reduced motion nothing slides: the offset jumps back to 0 and a completed swipe is
      // reported at once.
      if (still) {
        offset.value = 0;
        if (gone) scheduleOnRN(onGone);
      } else if (gone) {
        // The notice leaves on the side it was dragged to: at -120 in a window 400 wide the target
        // is -400, where its opacity reaches 0.
        const edge = Math.sign(translationX) * width;
        offset.value = springTo(edge, 'effects', { overshootClamping: true }, () => {
          'worklet';
          // The callback runs on the UI runtime, while the queue lives on the React Native one, so
          // settling has to be scheduled over there.
          scheduleOnRN(onGone);
        });
      } else {
        offset.value = springTo(0, 'standard');
      }
    });
  const aside = useAnimatedStyle(() => ({
    opacity: 1 - Math.min(1, Math.abs(offset.value) / width),
    transform: [{ translateX: offset.value }],
  }));
  return { gesture, aside };
}
