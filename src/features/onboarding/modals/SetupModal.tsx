import { usePathname } from 'expo-router';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Modal } from '@/platform/modal';
import { useReducedMotion, useTheme, useWindowSizeClass } from '@/ui';

type SetupModalProps = {
  visible: boolean;
  label: string;
  /** What it is on a phone. On a wide window it is a dialog. */
  form: 'sheet' | 'page';
  children: ReactNode;
};

/** A question that only its own buttons put away: back does nothing. */
export function SetupModal({ visible, label, form, children }: SetupModalProps) {
  const { c, s } = useTheme();
  const { top } = useSafeAreaInsets();
  const wide = useWindowSizeClass() !== 'compact';
  const still = useReducedMotion();
  // The start route may yet lead into the setup, whose end the question has to wait for.
  const path = usePathname();
  const inSetup = path === '/' || path.startsWith('/onboarding');
  const page = form === 'page' && !wide;
  return (
    <Modal
      visible={visible && !inSetup}
      transparent
      statusBarTranslucent
      navigationBarTranslucent
      animationType={still ? 'none' : 'slide'}
      onRequestClose={() => {}}
      aria-label={label}
    >
      <View
        style={[
          s.modalBackdrop,
          s.modalPosition,
          !wide && s.modalPositionVizez,
          page
            ? { paddingTop: top, backgroundColor: c.panel }
            : { paddingTop: top + (wide ? 24 : 8) },
        ]}
      >
        <View
          accessibilityViewIsModal
          style={[s.sheet, !wide && s.sheetVizez, page && styles.page]}
        >
          {children}
        </View>
      </View>
    </Modal>
  );
}

const styles = StyleSheet.create({ page: { flex: 1, borderWidth: 0, borderRadius: 0 } });
