import { Modal, StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useWorkspace } from '@/data/WorkspaceProvider';
import { useNumberSheetSelection } from '@/numbers/useNumberSheetSelection';
import { AboveKeyboard } from '@/platform/keyboard';
import { Pressable } from '@/platform/pressable';
import { SnackbarHost, useRetained, useTheme } from '@/ui';
import { SheetPanel } from './SheetPanel';
import { useSheetSlide } from './useSheetSlide';

/** The one place where the workspace's sheets show, over whatever screen opened them. */
export function SheetHost() {
  const { s } = useTheme();
  const insets = useSafeAreaInsets();
  const workspace = useWorkspace();
  const selection = useNumberSheetSelection();
  const { close } = workspace;

  const visible = workspace.sheet !== null;
  const { drawn, dimming, sliding, onLayout } = useSheetSlide(visible);
  const shown = useRetained(visible, { sheet: workspace.sheet, title: workspace.sheetTitle });
  const title = selection.reviewQuote ? 'Review number' : shown.title;
  return (
    <Modal
      visible={drawn}
      transparent
      statusBarTranslucent
      navigationBarTranslucent
      onRequestClose={close}
      aria-label={title}
    >
      <View
        aria-hidden={!visible}
        importantForAccessibility={visible ? 'auto' : 'no-hide-descendants'}
        style={{ flex: 1, pointerEvents: visible ? 'auto' : 'none' }}
      >
        <Animated.View style={[StyleSheet.absoluteFill, s.modalBackdrop, dimming]} />
        <AboveKeyboard
          style={[s.modalPosition, s.modalPositionVizez, { paddingTop: insets.top + 8 }]}
        >
          <Pressable
            role="button"
            aria-label="Dismiss dialog backdrop"
            onPress={close}
            style={StyleSheet.absoluteFill}
          />
          <Animated.View
            onLayout={onLayout}
            style={[
              s.sheet,
              s.sheetVizez,
              shown.sheet === 'number' && [styles.full, { top: insets.top }],
              sliding,
            ]}
          >
            {shown.sheet && <SheetPanel sheet={shown.sheet} title={title} selection={selection} />}
          </Animated.View>
        </AboveKeyboard>
        <SnackbarHost inModal />
      </View>
    </Modal>
  );
}

const styles = StyleSheet.create({
  full: { position: 'absolute', left: 0, right: 0, bottom: 0, maxWidth: '100%' },
});
