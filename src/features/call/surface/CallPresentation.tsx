import type { ReactNode } from 'react';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { Modal } from '@/platform/modal';
import { useReducedMotion } from '@/ui';

type CallPresentationProps = {
  visible: boolean;
  accessibilityLabel: string;
  onRequestClose(): void;
  onDismiss?(): void;
  children: ReactNode;
};

/** A window of its own, so that the call also covers the sheets that are open. */
export function CallPresentation({
  accessibilityLabel,
  children,
  ...modal
}: CallPresentationProps) {
  return (
    <Modal
      {...modal}
      aria-label={accessibilityLabel}
      animationType={useReducedMotion() ? 'none' : 'slide'}
      statusBarTranslucent
      navigationBarTranslucent
    >
      {/* The window takes the first focus itself, or its first button would come up ringed. */}
      <GestureHandlerRootView
        tabIndex={-1}
        style={{ flex: 1, outlineStyle: 'solid', outlineWidth: 0 }}
      >
        {children}
      </GestureHandlerRootView>
    </Modal>
  );
}
