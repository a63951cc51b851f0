import { StyleSheet, View, type ViewStyle } from 'react-native';
import type { StackedScreen } from './screenStack';

export type { StackedScreen } from './screenStack';

/** A browser has no screens to move, so the top one simply covers the others. */
export function Screens({ screens }: { screens: readonly StackedScreen[] }) {
  return (
    <View style={styles.stack}>
      {screens.map(({ key, color, content }, index) => (
        <View
          key={key}
          style={[
            StyleSheet.absoluteFill,
            { backgroundColor: color },
            index < screens.length - 1 && styles.covered,
          ]}
        >
          {content}
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  stack: { flex: 1 },
  // Out of reach of the keyboard and of screen readers, as a covered screen of the phone is.
  covered: { visibility: 'hidden' } as ViewStyle,
});
