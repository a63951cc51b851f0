/*
 * Chooses how a section of the tab navigator appears: with a fade, at once, or without animation.
 * The three sets of options are built once, and `sectionOptions` picks one by section name,
 * reduced motion and whether the user is coming back from search.
 */
import type { BottomTabNavigationOptions } from 'expo-router/js-tabs';
import { Easing } from 'react-native';
import { motionTokens } from '@/ui';
import { returningFromSearch } from '@/ui/stacks';

const easing = Easing.bezier(0.2, 0, 0, 1);

/** The leaving section fades out in the first half, the one that comes fades in in the second. */
const fadeThrough = (duration: number): BottomTabNavigationOptions => ({
  headerShown: false,
  transitionSpec: { animation: 'timing', config: { duration, easing } },
  // Progress is 0 for the section in place and -1 or 1 for one that is away. At 0.25 the opacity
  // is 0.5 and the scale 0.98; from 0.5 on nothing is seen, so the two sections never overlap.
  sceneStyleInterpolator: ({ current: { progress } }) => ({
    sceneStyle: {
      opacity: progress.interpolate({
        inputRange: [-1, -0.5, 0, 0.5, 1],
        outputRange: [0, 0, 1, 0, 0],
      }),
      transform: [
        { scale: progress.interpolate({ inputRange: [-1, 0, 1], outputRange: [0.92, 1, 0.92] }) },
      ],
    },
  }),
});

const animated = fadeThrough(motionTokens.duration.standard);
const instant = fadeThrough(0);
const still: BottomTabNavigationOptions = { headerShown: false, animation: 'none' };

export function sectionOptions(
  section: string,
  reducedMotion: boolean,
): BottomTabNavigationOptions {
  // Search is decided first, so reduced motion makes no difference to it.
  if (section === 'search') return still;
  if (reducedMotion || (section === 'inbox' && returningFromSearch())) return instant;
  return animated;
}
