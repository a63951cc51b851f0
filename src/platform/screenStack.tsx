import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { ScreenStack, ScreenStackItem } from 'react-native-screens';

export type StackedScreen = {
  /** Unique in the stack. */
  key: string;
  /** The colour behind the screen, also while it moves. */
  color: string;
  content: ReactNode;
  /** The system took the screen away by itself. */
  onDismissed: () => void;
};

/** Full screens on top of one another, moved by the system; covered ones stay as they are. */
export function Screens({ screens }: { screens: readonly StackedScreen[] }) {
  return (
    <ScreenStack style={styles.fill}>
      {screens.map(({ key, color, content, onDismissed }) => (
        <ScreenStackItem
          key={key}
          screenId={key}
          activityState={2}
          shouldFreeze={false}
          gestureEnabled={false}
          headerConfig={{ hidden: true }}
          style={StyleSheet.absoluteFill}
          contentStyle={[styles.fill, { backgroundColor: color }]}
          onDismissed={onDismissed}
        >
          {content}
        </ScreenStackItem>
      ))}
    </ScreenStack>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
