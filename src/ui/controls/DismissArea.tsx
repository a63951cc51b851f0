import { Pressable, StyleSheet } from 'react-native';

/** What lies around a sheet or a menu: a tap on it sends them away. */
export function DismissArea({ onPress }: { onPress: () => void }) {
  return (
    <Pressable
      // A screen reader has the system's back for it.
      aria-hidden
      tabIndex={-1}
      onPress={onPress}
      style={StyleSheet.absoluteFill}
    />
  );
}
