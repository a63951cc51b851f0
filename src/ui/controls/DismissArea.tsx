import { StyleSheet, View } from 'react-native';
import { countsAsPress, fingerDown } from '@/platform/secondTap';

/** What lies around a sheet or a menu: a tap on it sends them away. */
export function DismissArea({ onPress }: { onPress: () => void }) {
  return (
    <View
      // A screen reader and a keyboard have the system's back for it. A Pressable would take the
      // keyboard's focus when its modal opens.
      aria-hidden
      onStartShouldSetResponder={() => true}
      onResponderGrant={fingerDown}
      onResponderRelease={() => countsAsPress() && onPress()}
      style={StyleSheet.absoluteFill}
    />
  );
}
