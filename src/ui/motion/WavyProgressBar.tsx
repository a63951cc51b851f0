import { useEffect, useState } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedProps,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import Svg, { Path } from 'react-native-svg';
import { useReducedMotion, useTokens } from '../theme';
import { waveHeight, wavePaths, waveStroke } from './wavePaths';

const AnimatedPath = Animated.createAnimatedComponent(Path);
const ROUND_MS = 2000;

export type WavyProgressBarProps = {
  /** Without one the bar is decoration, and something beside it says what goes on. */
  label?: string;
  /** From 0 to 1; without it a stretch of the wave travels along the track. */
  progress?: number;
  color?: string;
  trackColor?: string;
  /** The wave keeps its shape and doesn't move. */
  still?: boolean;
  style?: StyleProp<ViewStyle>;
};

/** Material's linear wavy progress indicator. Under reduced motion it is a flat, still bar. */
export function WavyProgressBar({
  label,
  progress,
  color,
  trackColor,
  still = false,
  style,
}: WavyProgressBarProps) {
  const { material } = useTokens();
  const flat = useReducedMotion();
  const [width, setWidth] = useState(0);
  const round = useRound(!still && !flat);
  const bar = { width, progress, flat };
  const wave = useAnimatedProps(() => ({ d: wavePaths(bar, round.value).wave }));
  const track = useAnimatedProps(() => ({ d: wavePaths(bar, round.value).track }));
  const resting = wavePaths(bar, 0.5);
  const stroke = { strokeWidth: waveStroke, strokeLinecap: 'round', fill: 'none' } as const;
  const spoken = {
    accessible: true,
    role: 'progressbar',
    'aria-label': label,
    'aria-valuenow': progress === undefined ? undefined : Math.round(progress * 100),
    'aria-valuemin': 0,
    'aria-valuemax': 100,
  } as const;
  return (
    <View
      {...(label ? spoken : { 'aria-hidden': true })}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      style={[{ height: waveHeight, alignSelf: 'stretch' }, style]}
    >
      <Svg width={width} height={waveHeight} style={StyleSheet.absoluteFill}>
        <AnimatedPath
          {...stroke}
          d={resting.track}
          animatedProps={track}
          stroke={trackColor ?? material.secondaryContainer}
        />
        <AnimatedPath
          {...stroke}
          d={resting.wave}
          animatedProps={wave}
          stroke={color ?? material.primary}
        />
      </Svg>
    </View>
  );
}

/** Runs from 0 to 1 again and again, or rests halfway. */
function useRound(moves: boolean) {
  const round = useSharedValue(0.5);
  useEffect(() => {
    round.value = moves ? 0 : 0.5;
    if (!moves) return undefined;
    round.value = withRepeat(withTiming(1, { duration: ROUND_MS, easing: Easing.linear }), -1);
    return () => cancelAnimation(round);
  }, [moves, round]);
  return round;
}
