import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

/** How soon a second tap comes when somebody taps twice. */
const doubleTapMs = 300;

/** What lies around a sheet or a menu: a tap on it sends them away. */
export function DismissArea({ onPress }: { onPress: () => void }) {
  const [shownAt] = useState(Date.now);
  return (
    <View
      // A screen reader and a keyboard have the system's back for it. A Pressable would take the
      // keyboard's focus when its modal opens.
      aria-hidden
      onStartShouldSetResponder={() => true}
      onResponderRelease={() => {
        // Whoever opened it with a double tap doesn't want it gone.
        if (Date.now() - shownAt > doubleTapMs) onPress();
      }}
      style={StyleSheet.absoluteFill}
    />
  );
}
