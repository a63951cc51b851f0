/*
 * Sets the screen's header options from what is known of the thread, and renders nothing else
 * itself. The title's width is worked out from the window and the offers before the header parts
 * are built. `lifted` is passed on as a store and read in `BarBackground`, so scrolling redraws
 * the background without rebuilding the options.
 */
import { Stack } from 'expo-router';
import { memo } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { useStore, type ReadableStore } from '@/state';
import { useSpringValue, useTokens } from '@/ui';
import { BarActions } from './BarActions';
import { titleRoom, type BarOffers } from './barParts';
import { BarTitle, type BarTitleProps } from './BarTitle';

type ThreadFrameProps = Omit<BarTitleProps, 'room'> &
  BarOffers & {
    /** The timeline is scrolled under the bar. */
    lifted: ReadableStore<boolean>;
  };

/** Gives the screen its top bar. */
export const ThreadFrame = memo(function ThreadFrame({
  name,
  favourite,
  caption,
  lifted,
  ...offers
}: ThreadFrameProps) {
  // Follows the window, so a rotation gives the title a new width.
  const room = titleRoom(useWindowDimensions().width, offers);
  const title = { name, favourite, caption, contact: offers.contact, room };
  return (
    <Stack.Screen
      options={{
        title: name,
        headerShadowVisible: false,
        headerStyle: { backgroundColor: 'transparent' },
        headerBackground: () => <BarBackground lifted={lifted} />,
        headerTitle: () => <BarTitle {...title} />,
        headerRight: () => <BarActions {...offers} />,
      }}
    />
  );
});

function BarBackground({ lifted }: Pick<ThreadFrameProps, 'lifted'>) {
  const { colors, material } = useTokens();
  // Clamped, so that the opacity stops at 0 or 1 rather than springing past it. The plain
  // background stays opaque underneath while the raised colour fades over it.
  const lift = useSpringValue(useStore(lifted) ? 1 : 0, 'effects', { overshootClamping: true });
  const fade = useAnimatedStyle(() => ({ opacity: lift.value }));
  return (
    <View style={[StyleSheet.absoluteFill, { backgroundColor: colors.background }]}>
      <Animated.View style={[{ flex: 1, backgroundColor: material.surfaceContainer }, fade]} />
    </View>
  );
}
