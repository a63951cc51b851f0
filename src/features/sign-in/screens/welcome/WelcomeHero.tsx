/*
 * Draws three overlapping-free shapes with a glyph each, scaled to the window, and lets them grow
 * and fade in the first time they are shown. The sizes and places are given for the full canvas
 * and multiplied by one scale, so the picture keeps its proportions. The three shared values of
 * the entrance drive all shapes together, though only a shape with `turns` follows the rotation.
 * The picture is hidden from screen readers and takes no touches.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import Animated, {
  Easing,
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
  type SharedValue,
} from 'react-native-reanimated';
import {
  Glyph,
  ShapeFace,
  springTo,
  useReducedMotion,
  useTokens,
  type AvatarShape,
  type DesignTokens,
  type GlyphName,
} from '@/ui';

/** The picture as it was designed; small windows get it smaller. */
const canvas = { width: 364, height: 240 };
/**
 * Taken off the window's width before the canvas is fitted in.
 */
const pageMargins = 48;
/** What the words and the ways to sign in need, which come before the picture. */
const restOfPage = 600;
/**
 * The floor applies to the height alone; a very narrow window can still make the picture smaller.
 */
const leastScale = 0.35;
const turnMs = 9000;

/**
 * Lengths are in canvas units, before scaling. `fill` colours the shape and `ink` the glyph on it,
 * so the two should be a matching pair of the material colours.
 */
type HeroShape = {
  shape: AvatarShape;
  size: number;
  left: number;
  top: number;
  glyph: GlyphName;
  glyphSize: number;
  fill: keyof DesignTokens['material'];
  ink: keyof DesignTokens['material'];
  turns?: boolean;
};

/**
 * Each shape has to stay within the canvas: the lowest ends at 132 + 104 = 236 of 240. The shape's
 * name is also its React key, so none may appear twice.
 */
const shapes: readonly HeroShape[] = [
  {
    shape: 'softBurst',
    size: 150,
    left: 20,
    top: 10,
    glyph: 'graphic_eq',
    glyphSize: 63,
    fill: 'tertiaryContainer',
    ink: 'onTertiaryContainer',
    turns: true,
  },
  {
    shape: 'clover',
    size: 116,
    left: 200,
    top: 0,
    glyph: 'call',
    glyphSize: 49,
    fill: 'primaryContainer',
    ink: 'onPrimaryContainer',
  },
  {
    shape: 'cookie4',
    size: 104,
    left: 196,
    top: 132,
    glyph: 'chat',
    glyphSize: 44,
    fill: 'secondaryContainer',
    ink: 'onSecondaryContainer',
  },
];

/** The entrance plays once while the app runs. */
let entrancePlayed = false;

/** The assistant, the calls and the texts, as three shapes. */
export function WelcomeHero() {
  const { width, height } = useWindowDimensions();
  // In a window of 360 by 800 the width allows 312 / 364 = 0.86 and the height 200 / 240 = 0.83,
  // so the scale is 0.83. At a height of 640 only 40 / 240 = 0.17 would be left, and the floor
  // makes it 0.35.
  const scale = Math.min(
    1,
    (width - pageMargins) / canvas.width,
    Math.max(leastScale, (height - restOfPage) / canvas.height),
  );
  const entrance = useEntrance();
  return (
    <View
      aria-hidden
      importantForAccessibility="no-hide-descendants"
      style={{
        width: canvas.width * scale,
        height: canvas.height * scale,
        pointerEvents: 'none',
      }}
    >
      {shapes.map((shape) => (
        <ShapeWithGlyph key={shape.shape} {...shape} scale={scale} entrance={entrance} />
      ))}
    </View>
  );
}

type Entrance = {
  size: SharedValue<number>;
  opacity: SharedValue<number>;
  turn: SharedValue<number>;
};

function useEntrance(): Entrance {
  const still = useReducedMotion();
  // Decided once at mount. Setting `entrancePlayed` later can't cut short the entrance that is
  // running.
  const [plays] = useState(!still && !entrancePlayed);
  // Without an entrance the values start at their end, so the picture is complete in its first
  // frame.
  const size = useSharedValue(plays ? 0.6 : 1);
  const opacity = useSharedValue(plays ? 0 : 1);
  const turn = useSharedValue(0);
  useEffect(() => {
    if (!plays) return;
    // Reduced motion was switched on after the mount: the values jump to their resting place.
    if (still) {
      size.value = 1;
      opacity.value = 1;
      turn.value = 0;
      return;
    }
    const frame = requestAnimationFrame(() => {
      // Set only when the motion starts, so a picture removed before this frame leaves the
      // entrance to the next one.
      entrancePlayed = true;
      size.value = springTo(1, 'standard');
      opacity.value = springTo(1, 'effects');
      // One full turn ends where it began, so the shape comes to rest as drawn. Reduced motion has
      // been dealt with above, which is why the animation itself is told not to look at it.
      turn.value = withTiming(360, {
        duration: turnMs,
        easing: Easing.bezier(0.4, 0, 0.2, 1),
        reduceMotion: ReduceMotion.Never,
      });
    });
    return () => cancelAnimationFrame(frame);
  }, [plays, still, size, opacity, turn]);
  return { size, opacity, turn };
}

function ShapeWithGlyph({
  shape,
  size,
  left,
  top,
  glyph,
  glyphSize,
  fill,
  ink,
  turns,
  scale,
  entrance,
}: HeroShape & { scale: number; entrance: Entrance }) {
  const { material } = useTokens();
  const entering = useAnimatedStyle(() => ({
    opacity: entrance.opacity.value,
    transform: [{ scale: entrance.size.value }],
  }));
  // The rotation has a view of its own around the shape alone. Put into the outer style, it would
  // turn the glyph as well.
  const turning = useAnimatedStyle(() => ({
    transform: [{ rotate: `${turns ? entrance.turn.value : 0}deg` }],
  }));
  return (
    <Animated.View
      style={[{ position: 'absolute', left: left * scale, top: top * scale }, entering]}
    >
      <Animated.View style={turning}>
        <ShapeFace shape={shape} size={size * scale} color={material[fill]} />
      </Animated.View>
      <View style={[StyleSheet.absoluteFill, styles.centred]}>
        <Glyph filled name={glyph} size={Math.round(glyphSize * scale)} color={material[ink]} />
      </View>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  centred: { alignItems: 'center', justifyContent: 'center' },
});
