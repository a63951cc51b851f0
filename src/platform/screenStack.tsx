import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { ScreenStack as NativeStack, ScreenStackItem } from 'react-native-screens';
import { UnrecordedInMotion } from './unrecorded';

export type StackedScreen = {
  /** Unique in the stack. */
  key: string;
  /** Lies behind the content, also while the screen moves. */
  backgroundColor: string;
  /** The system took the screen away by itself. */
  onDismissed: () => void;
  children: ReactNode;
};

/** Full screens on top of one another, moved by the system. A covered one stays as it is. */
export function ScreenStack({ screens }: { screens: readonly StackedScreen[] }) {
  return (
    <UnrecordedInMotion front={screens.at(-1)?.key} style={styles.fill}>
      <NativeStack style={styles.fill}>
        {screens.map(({ key, backgroundColor, onDismissed, children }) => (
          <ScreenStackItem
            key={key}
            screenId={key}
            activityState={2}
            gestureEnabled={false}
            headerConfig={{ hidden: true }}
            style={StyleSheet.absoluteFill}
            contentStyle={{ backgroundColor }}
            onDismissed={onDismissed}
          >
            {children}
          </ScreenStackItem>
        ))}
      </NativeStack>
    </UnrecordedInMotion>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
