import Animated from 'react-native-reanimated';
import { Pressable } from '@/platform/pressable';

/** A pressable whose style may follow animated values. */
export const AnimatedPressable = Animated.createAnimatedComponent(Pressable);
