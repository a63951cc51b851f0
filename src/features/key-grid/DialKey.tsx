/*
 * Draws one dial key and joins two hooks on it: `useDialKeyPress` decides what a touch sounds and
 * types, and `usePressMotion` drives the corners and the highlight. Both need to know when a press
 * begins, so press-in is one handler that calls each of them. The look comes whole from `face`,
 * which the grid hands to all its keys alike.
 */
import { StyleSheet, type StyleProp, type TextStyle } from 'react-native';
import Animated, { useAnimatedStyle, type SharedValue } from 'react-native-reanimated';
import { useKeyTouches } from '@/platform/keyTouches';
import { AnimatedPressable, DynamicText } from '@/ui';
import type { KeypadKey } from './keypadKeys';
import { useDialKeyPress, type KeyCallbacks } from './useDialKeyPress';
import { usePressMotion, type PressShape } from './usePressMotion';

const HIGHLIGHT_OPACITY = 0.16;

/** How all keys of a grid look. */
export type KeyFace = PressShape & {
  width: number;
  height: number;
  columnGap: number;
  rowGap: number;
  fill: string;
  /**
   * Left out, the key gets no Android ripple.
   */
  ripple?: string;
  digit: StyleProp<TextStyle>;
  letters: StyleProp<TextStyle>;
  /**
   * Caps how far the system's font size enlarges both texts, since the key's `height` doesn't grow
   * with them.
   */
  maxFontSizeMultiplier: number;
};

export type KeyGridProps = KeyCallbacks & {
  face: KeyFace;
  /** What a screen reader says before the key's character. */
  labelPrefix: string;
};

export function DialKey({
  entry: { key, letters },
  face,
  labelPrefix,
  ...callbacks
}: KeyGridProps & { entry: KeypadKey }) {
  const { width, height, fill, ripple, highlight, maxFontSizeMultiplier } = face;
  const press = useDialKeyPress(key, callbacks);
  const motion = usePressMotion(face);
  return (
    <AnimatedPressable
      {...useKeyTouches(press)}
      repeatedly
      role="button"
      aria-label={`${labelPrefix} ${key}`}
      onPressIn={() => {
        // This sounds the key, and with `commit: 'down'` it also types it, before the motion
        // starts.
        press.onPressIn();
        motion.down();
      }}
      onPressOut={motion.up}
      onLongPress={press.onLongPress}
      android_disableSound
      android_ripple={ripple ? { color: ripple, foreground: true } : undefined}
      style={[styles.key, { width, height, backgroundColor: fill }, motion.radius]}
    >
      <DynamicText maxFontSizeMultiplier={maxFontSizeMultiplier} style={face.digit}>
        {key}
      </DynamicText>
      {letters && (
        <DynamicText maxFontSizeMultiplier={maxFontSizeMultiplier} style={face.letters}>
          {letters}
        </DynamicText>
      )}
      {highlight && <Highlight color={highlight} pressed={motion.pressed} />}
    </AnimatedPressable>
  );
}

/**
 * Covers the whole key, its text included, so it lets touches through to the key.
 */
function Highlight({ color, pressed }: { color: string; pressed: SharedValue<number> }) {
  // `pressed` is 0 at rest and 1 when down, so the layer goes from clear to 0.16, and is at 0.08
  // halfway.
  const fade = useAnimatedStyle(() => ({ opacity: HIGHLIGHT_OPACITY * pressed.value }));
  return (
    <Animated.View
      style={[StyleSheet.absoluteFill, { backgroundColor: color, pointerEvents: 'none' }, fade]}
    />
  );
}

const styles = StyleSheet.create({
  key: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden', userSelect: 'none' },
});
