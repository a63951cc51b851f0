import { useState } from 'react';
import { Modal, ScrollView, StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useWorkspace } from '@/data/WorkspaceProvider';
import { NumberShortlistDock } from '@/numbers/NumberShortlistDock';
import { useNumberSheetSelection } from '@/numbers/useNumberSheetSelection';
import { AboveKeyboard } from '@/platform/keyboard';
import { Pressable } from '@/platform/pressable';
import { DynamicText, SnackbarHost, useReducedMotion, useTheme } from '@/ui';
import { SheetHeader } from '../SheetHeader';
import { SheetContent } from './SheetContent';
import { useSheetSlide } from './useSheetSlide';

/** The one place where the workspace's sheets show, over whatever screen opened them. */
export function SheetHost() {
  const { s } = useTheme();
  const insets = useSafeAreaInsets();
  const reducedMotion = useReducedMotion();
  const workspace = useWorkspace();
  const { numberSelection, reviewQuote, shortlistExpanded } = useNumberSheetSelection();
  const { close, formError, numberDraft, sheetScroll } = workspace;

  const visible = workspace.sheet !== null;
  const { drawn, dimming, sliding, onLayout } = useSheetSlide(visible);
  // While it slides away, a sheet shows what it showed.
  const shown = { sheet: workspace.sheet, title: workspace.sheetTitle };
  const [last, setLast] = useState(shown);
  if (visible && last.sheet !== shown.sheet) setLast(shown);
  const { sheet, title: ownTitle } = visible ? shown : last;

  const reviewing = reviewQuote !== undefined;
  const title = reviewing ? 'Review number' : ownTitle;
  const isNumber = sheet === 'number';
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
              isNumber && [styles.pinned, { top: insets.top }],
              sliding,
            ]}
          >
            <View style={s.sheetHandle} />
            <SheetHeader title={title} onClose={close} />
            <ScrollView
              ref={workspace.setSheetScroll}
              keyboardShouldPersistTaps="handled"
              contentContainerStyle={[
                s.sheetBody,
                { paddingBottom: Math.max(24, insets.bottom + 16) },
                (reviewing || sheet === 'port') && styles.filling,
              ]}
            >
              {sheet && <SheetContent sheet={sheet} numberSelection={numberSelection} />}
              {formError && !isNumber && (
                <DynamicText
                  role="alert"
                  style={s.errorText}
                  onLayout={() => sheetScroll.current?.scrollToEnd({ animated: !reducedMotion })}
                >
                  {formError}
                </DynamicText>
              )}
            </ScrollView>
            {isNumber && !reviewing && numberDraft.shortlist.length > 0 && (
              <NumberShortlistDock expanded={shortlistExpanded} selection={numberSelection} />
            )}
          </Animated.View>
        </AboveKeyboard>
        <SnackbarHost inModal />
      </View>
    </Modal>
  );
}

const styles = StyleSheet.create({
  filling: { flexGrow: 1 },
  pinned: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    maxWidth: '100%',
    borderBottomLeftRadius: 0,
    borderBottomRightRadius: 0,
  },
});
