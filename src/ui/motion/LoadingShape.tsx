import { useEffect } from 'react';
import Animated, {
  Easing,
  ReduceMotion,
  useAnimatedProps,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import Svg, { Path } from 'react-native-svg';
import { unspoken } from '@/platform/unspoken';
import { loadingPath, loadingRoundMs } from './loadingShapes';

const AnimatedPath = Animated.createAnimatedComponent(Path);

/** The share of its box that Material's indicator fills. */
const fill = 38 / 48;

/** Material's loading indicator as a drawing: one shape that turns into the next. */
export function LoadingShape({ size, color }: { size: number; color: string }) {
  const position = useSharedValue(0);
  useEffect(() => {
    // It tells that work goes on, so it moves under reduced motion too.
    const round = withTiming(1, {
      duration: loadingRoundMs,
      easing: Easing.linear,
      reduceMotion: ReduceMotion.Never,
    });
    position.value = withRepeat(round, -1, false, undefined, ReduceMotion.Never);
  }, [position]);
  const shape = useAnimatedProps(() => ({ d: loadingPath(position.value) }));
  return (
    <Svg
      width={size}
      height={size}
      viewBox={[-1, -1, 2, 2].map((edge) => edge / fill).join(' ')}
      {...unspoken}
      style={{ flexShrink: 0 }}
    >
      <AnimatedPath d={loadingPath(0)} animatedProps={shape} fill={color} />
    </Svg>
  );
}
