import { useIsFocused } from 'expo-router';
import { useContext, useLayoutEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { CurrentWindow } from '@/platform/windows';
import { createStore, useStore } from '@/state';

type Foot = { window?: object; height: number };

const feet = createStore<readonly Foot[]>([]);

/**
 * Placed in what stands at the foot of a page or a sheet: notices stand above it. `raised` is how
 * far it stands above the window's edge.
 */
export function Foot({ raised = 0 }: { raised?: number }) {
  const window = useContext(CurrentWindow);
  const inFront = useIsFocused();
  const [height, setHeight] = useState(0);
  useLayoutEffect(() => {
    if (!inFront || height === 0) return;
    const foot = { window, height: raised + height };
    feet.set((standing) => [...standing, foot]);
    return () => feet.set((standing) => standing.filter((other) => other !== foot));
  }, [height, inFront, raised, window]);
  return (
    <View
      onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
      style={[StyleSheet.absoluteFill, { pointerEvents: 'none' }]}
    />
  );
}

/** How much of the caller's window is taken up from below. */
export function useFootHeight(): number {
  const window = useContext(CurrentWindow);
  return useStore(feet, (standing) =>
    Math.max(0, ...standing.filter((foot) => foot.window === window).map(({ height }) => height)),
  );
}
