/*
 * Shows one picture that can be pinched, panned and dragged away. Touches go from the pan
 * responder to a viewer, which decides on a placement and hands it back through `place`. That
 * writes three shared values, and the animated style turns them into a transform, so a gesture
 * moves the picture without a React render.
 */
import { useState } from 'react';
import {
  PanResponder,
  StyleSheet,
  View,
  type GestureResponderEvent,
  type PanResponderGestureState,
} from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import { RemoteImage } from '@/platform/remoteImage';
import { useLatestHandler } from '@/state';
import { springTo } from '@/ui';
import type { PictureSource } from './pictureSource';
import { createViewer, type Touch } from './viewer';

type ZoomableImageProps = { source: PictureSource; label: string; onDismiss(): void };

function touchOf(event: GestureResponderEvent, { dx, dy }: PanResponderGestureState): Touch {
  return { fingers: event.nativeEvent.touches, dx, dy };
}

export function ZoomableImage({ source, label, onDismiss }: ZoomableImageProps) {
  const scale = useSharedValue(1);
  const x = useSharedValue(0);
  const y = useSharedValue(0);
  const dismiss = useLatestHandler(onDismiss);
  // Created once per mount: the viewer keeps the zoom and the gesture's start in its closure, so a
  // new one on each render would forget both.
  const [viewer] = useState(() =>
    createViewer({
      dismiss,
      place(to, animated) {
        // Under a moving finger the value is set outright, so the picture keeps up; only a
        // settling placement springs.
        const toward = (value: number) => (animated ? springTo(value, 'standard') : value);
        scale.set(toward(to.scale));
        x.set(toward(to.x));
        y.set(toward(to.y));
      },
    }),
  );
  const [{ panHandlers }] = useState(() =>
    PanResponder.create({
      onStartShouldSetPanResponder: () => true,
      onPanResponderGrant: (event, gesture) => viewer.start(touchOf(event, gesture)),
      onPanResponderMove: (event, gesture) => viewer.move(touchOf(event, gesture)),
      onPanResponderRelease: viewer.end,
      onPanResponderTerminate: viewer.cancel,
    }),
  );
  // Translation stands before scale, so x and y stay in screen units: at scale 2, an x of 10 moves
  // the picture by 10, not 20.
  const placed = useAnimatedStyle(() => ({
    transform: [{ translateX: x.value }, { translateY: y.value }, { scale: scale.value }],
  }));
  return (
    <View
      {...panHandlers}
      onLayout={({ nativeEvent }) => viewer.measure(nativeEvent.layout)}
      style={styles.frame}
    >
      <Animated.View accessible role="img" aria-label={label} style={[styles.picture, placed]}>
        <RemoteImage {...source} fit="contain" style={styles.picture} />
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { flex: 1, overflow: 'hidden' },
  picture: { flex: 1, pointerEvents: 'none' },
});
