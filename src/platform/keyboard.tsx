import { useState, useSyncExternalStore, type ReactNode } from 'react';
import { Keyboard, View, type StyleProp, type ViewStyle } from 'react-native';

function subscribe(changed: () => void): () => void {
  const subscriptions = [
    Keyboard.addListener('keyboardDidShow', changed),
    Keyboard.addListener('keyboardDidHide', changed),
  ];
  return () => subscriptions.forEach((subscription) => subscription.remove());
}

/** The place of the phone's own keyboard, while it is open. */
const useOpenKeyboard = () => useSyncExternalStore(subscribe, () => Keyboard.metrics());

/** What the phone's own keyboard covers, 0 while it is away. */
export const useKeyboardHeight = (): number => useOpenKeyboard()?.height ?? 0;

export const useKeyboardShown = (): boolean => useKeyboardHeight() > 0;

/** A page that ends where the keyboard begins. React Native's own misses one that is open already. */
export function AboveKeyboard({
  style,
  children,
}: {
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}) {
  const keyboard = useOpenKeyboard();
  const [bottom, setBottom] = useState(0);
  const covered = keyboard ? bottom - keyboard.screenY : 0;
  return (
    <View
      onLayout={({ nativeEvent: { layout } }) => setBottom(layout.y + layout.height)}
      style={[style, covered > 0 && { paddingBottom: covered }]}
    >
      {children}
    </View>
  );
}
