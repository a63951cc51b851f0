import type { GestureResponderEvent, PressableProps } from 'react-native';

export type Touch = { identifier: string | number; pageX: number; pageY: number };

/** Every finger on the screen, not only those on the key. Times are in milliseconds. */
export type Touches = { touches: readonly Touch[]; timestamp: number };

export type KeyTouchListeners = {
  onTouchStart(touches: Touches): void;
  onTouchMove(touches: Touches): void;
  onTouchCancel(): void;
  /** Not `touched` when a screen reader or a keyboard pressed the key. */
  onPress(press: { touched: boolean; timestamp?: number }): void;
};

const touchesOf = ({ nativeEvent: { touches, timestamp } }: GestureResponderEvent) => ({
  touches,
  timestamp,
});

/** The properties by which a pressable tells how it is held. */
export function useKeyTouches(listeners: KeyTouchListeners): PressableProps {
  return {
    onTouchStart: (event) => listeners.onTouchStart(touchesOf(event)),
    onTouchMove: (event) => listeners.onTouchMove(touchesOf(event)),
    onTouchCancel: () => listeners.onTouchCancel(),
    onPress: ({ nativeEvent }) =>
      listeners.onPress({
        touched: Boolean(nativeEvent?.changedTouches?.length),
        timestamp: nativeEvent?.timestamp,
      }),
  };
}
