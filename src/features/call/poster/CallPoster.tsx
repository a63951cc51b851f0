/*
 * Draws the call's background: a plain base colour with soft elliptical glows over it, hidden from
 * screen readers and from touches. The paint comes from the caller's name, mood and line, while
 * dimming is a separate animated opacity over the glows, so the base stays solid.
 */
import { memo, useId } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import Svg, { Defs, RadialGradient, Rect, Stop } from 'react-native-svg';
import { useSpringValue } from '@/ui';
import { usePosterPaint, type Poster, type PosterPaint } from './posterPaint';

/** The ground of the call: two glows that tell the caller and the call's mood. */
export const CallPoster = memo(function CallPoster({ dimmed, ...poster }: Poster) {
  const paint = usePosterPaint(poster);
  // React's ids can hold characters such as colons, which would be unsafe inside `url(#…)`, so
  // just word characters stay.
  const prefix = useId().replace(/\W/g, '');
  const opacity = useSpringValue(dimmed ? 0.45 : 1, 'effects');
  const dimming = useAnimatedStyle(() => ({ opacity: opacity.value }));
  return (
    <View
      aria-hidden
      style={[StyleSheet.absoluteFill, { backgroundColor: paint.base, pointerEvents: 'none' }]}
    >
      <Animated.View style={[StyleSheet.absoluteFill, dimming]}>
        <Glows paint={paint} prefix={prefix} />
      </Animated.View>
    </View>
  );
});

/** Fills its parent. Its units are per cent, stretched with it. */
export function Glows({ paint: { glows }, prefix }: { paint: PosterPaint; prefix: string }) {
  // The prefix keeps the gradients of two posters apart, and the index those within one. Each
  // gradient is a circle of radius 1 that its transform moves and stretches: with cx 20, rx 120
  // and stop 0.62 it fades out 74.4 to the right, at 94.4.
  const named = glows.map((glow, index) => ({ ...glow, id: `glow${prefix}${index}` }));
  return (
    <Svg width="100%" height="100%" viewBox="0 0 100 100" preserveAspectRatio="none">
      <Defs>
        {named.map(({ id, cx, cy, rx, ry, color, alpha, stop }) => (
          <RadialGradient
            key={id}
            id={id}
            cx={0}
            cy={0}
            r={1}
            gradientUnits="userSpaceOnUse"
            gradientTransform={`translate(${cx} ${cy}) scale(${rx} ${ry})`}
          >
            <Stop offset={0} stopColor={color} stopOpacity={alpha} />
            <Stop offset={stop} stopColor={color} stopOpacity={0} />
          </RadialGradient>
        ))}
      </Defs>
      {named.map(({ id }) => (
        <Rect key={id} width={100} height={100} fill={`url(#${id})`} />
      ))}
    </Svg>
  );
}
