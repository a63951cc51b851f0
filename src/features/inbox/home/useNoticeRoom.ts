import { useRef, useState } from 'react';
import { useAnimatedReaction, type SharedValue } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { createStore, useLatestHandler } from '@/state';

/**
 * The height that a list leaves free at its top for the notice that floats there. It changes only
 * while the top is in view: further down, the rows would move under the finger. `lift` is below 1 there.
 */
export function useNoticeRoom(lift: SharedValue<number>) {
  const [room] = useState(() => createStore(0));
  const height = useRef(0);
  const settle = useLatestHandler(() => room.set(height.current));
  const makeRoom = useLatestHandler((next: number) => {
    height.current = next;
    if (lift.value < 1) settle();
  });
  useAnimatedReaction(
    () => lift.value < 1,
    (atTop, before) => {
      if (atTop && before === false) scheduleOnRN(settle);
    },
  );
  return { room, makeRoom };
}
