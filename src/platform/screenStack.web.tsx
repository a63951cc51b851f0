import { StyleSheet, View, type ViewStyle } from 'react-native';
import type { StackedScreen } from './screenStack';

export type { StackedScreen } from './screenStack';

/** A browser has no screens to move: the top one simply covers the others. */
export function ScreenStack({ screens }: { screens: readonly StackedScreen[] }) {
  return (
    <View style={styles.fill}>
      {screens.map(({ key, backgroundColor, children }, index) => (
        <View
          key={key}
          style={[
            StyleSheet.absoluteFill,
            { backgroundColor },
            index < screens.length - 1 && styles.covered,
          ]}
        >
          {children}
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  // Out of reach of the keyboard and of screen readers, as a phone's covered screens are.
  covered: { visibility: 'hidden' } as ViewStyle,
});
