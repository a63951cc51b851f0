/*
 * Shows the workspace's current sheet in a modal and slides it in and out. The workspace says
 * which sheet is open, `useSheetSlide` says how long it must still be drawn, and `useRetained`
 * keeps its name, title and selection while it leaves. Closing goes through the workspace's
 * `close`, whether by the system, the backdrop or the header. The modal therefore disappears some
 * time after the workspace has dropped the sheet.
 */
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useWorkspaceActions, useWorkspaceShallow } from '@/workspace';
import { useCallInFront } from '@/features/dialer/dial/dialState';
import { useNumberSheetSelection } from '@/features/numbers/sheet/useNumberSheetSelection';
import { AboveKeyboard } from '@/platform/keyboard';
import { Modal } from '@/platform/modal';
import { Pressable } from '@/platform/pressable';
import { Foot, SnackbarHost, useRetained, useTheme } from '@/ui';
import { SheetPanel } from './SheetPanel';
import { useSheetSlide } from './useSheetSlide';

/** The one place where the workspace's sheets show, over whatever screen opened them. */
export function SheetHost() {
  const { s } = useTheme();
  const insets = useSafeAreaInsets();
  const workspace = useWorkspaceShallow(({ sheet, sheetTitle }) => ({ sheet, sheetTitle }));
  const numbers = useNumberSheetSelection();
  const { close } = useWorkspaceActions();

  // The pad stays open until its call is placed, as a refusal is told on it. Meanwhile it steps aside.
  const aside = useCallInFront() && workspace.sheet === 'dial';
  // During a call in front, the workspace still holds "dial" but this is false, so the pad slides
  // away without being closed and can return with no new request to open it.
  const visible = workspace.sheet !== null && !aside;
  // `drawn` outlasts `visible` by the length of the slide. In that time the modal is mounted but
  // takes no touches and is hidden from screen readers.
  const { drawn, dimming, sliding, onLayout } = useSheetSlide(visible);
  // The three values are held together. If the title alone followed the workspace, a leaving sheet
  // would change its heading on the way out.
  const { sheet, title, selection } = useRetained(visible, {
    sheet: workspace.sheet,
    selection: numbers,
    title: numbers.reviewQuote ? 'Review number' : workspace.sheetTitle,
  });
  // Taken from the held name, not the workspace's, so the number sheet keeps its full height until
  // it is gone.
  const full = sheet === 'number';
  return (
    <Modal
      visible={drawn}
      leaving={!visible}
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
          style={[
            s.modalPosition,
            s.modalPositionVizez,
            { paddingTop: insets.top + (full ? 0 : 8) },
          ]}
        >
          <Pressable
            role="button"
            aria-label="Dismiss dialog backdrop"
            onPress={close}
            style={StyleSheet.absoluteFill}
          />
          <Animated.View
            onLayout={onLayout}
            style={[s.sheet, s.sheetVizez, full && styles.full, sliding]}
          >
            {!full && <Foot />}
            {sheet && <SheetPanel sheet={sheet} title={title} selection={selection} />}
          </Animated.View>
        </AboveKeyboard>
        <SnackbarHost inModal />
      </View>
    </Modal>
  );
}

const styles = StyleSheet.create({
  full: { flex: 1, maxWidth: '100%' },
});
