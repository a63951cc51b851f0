import { useImperativeHandle, type ReactNode, type Ref } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { GestureDetector, GestureHandlerRootView } from 'react-native-gesture-handler';
import Animated, { LinearTransition, useAnimatedStyle } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { AboveKeyboard } from '@/platform/keyboard';
import { Modal } from '@/platform/modal';
import { DismissArea } from '../controls';
import { motionTokens } from '../motion';
import { Foot, SnackbarHost } from '../snackbars';
import { useReducedMotion, useTokens } from '../theme';
import { SheetScrolling } from './SheetScroller';
import type { SheetHandle } from './useSheetExit';
import { sheetHandleHeight, useSheetMotion } from './useSheetMotion';

export type ModalBottomSheetProps = {
  ref?: Ref<SheetHandle>;
  /** The owner wants it gone: by dragging it down, by a tap beside it or by the system's back. */
  onDismiss: () => void;
  /** Takes the system's back instead. */
  onBack?: () => void;
  /** Animates changes of its height. */
  animateSize?: boolean;
  /** Notices that come while it is open show above it. Else they wait until it has gone. */
  hostsNotices?: boolean;
  children?: ReactNode;
};

/**
 * Material's modal bottom sheet. It rises when it is drawn; `useSheetExit` tells until when to keep
 * drawing it.
 */
export function ModalBottomSheet({
  ref,
  onDismiss,
  onBack,
  animateSize,
  hostsNotices,
  children,
}: ModalBottomSheetProps) {
  const { colors, material, radius } = useTokens();
  const { height: windowHeight } = useWindowDimensions();
  const { offset, height, drag, scrolling, onLayout, handle, leaving } = useSheetMotion(
    windowHeight,
    onDismiss,
  );
  useImperativeHandle(ref, () => handle, [handle]);
  const grows = !useReducedMotion() && animateSize;
  const place = useAnimatedStyle(() => ({ transform: [{ translateY: offset.value }] }));
  const dimming = useAnimatedStyle(() => ({
    opacity: 1 - Math.min(1, offset.value / height.value),
  }));
  return (
    <Modal
      transparent
      statusBarTranslucent
      navigationBarTranslucent
      leaving={leaving}
      onRequestClose={leaving ? ignore : (onBack ?? onDismiss)}
    >
      <GestureHandlerRootView style={styles.window}>
        <Animated.View
          style={[StyleSheet.absoluteFill, { backgroundColor: colors.scrim }, dimming]}
        />
        <AboveKeyboard
          style={[
            styles.place,
            {
              paddingTop: useSafeAreaInsets().top,
              // What was pressed has sent the sheet away: a second press mustn't do it again. The
              // view around this one ignores it on the phone.
              pointerEvents: leaving ? 'none' : 'auto',
            },
          ]}
        >
          <DismissArea onPress={onDismiss} />
          <GestureDetector gesture={drag}>
            <Animated.View
              onLayout={onLayout}
              layout={grows ? growth : undefined}
              style={[
                styles.sheet,
                {
                  borderTopLeftRadius: radius.sheet,
                  borderTopRightRadius: radius.sheet,
                  backgroundColor: material.surfaceContainerLow,
                },
                place,
              ]}
            >
              {hostsNotices && <Foot />}
              <View style={[styles.handle, { backgroundColor: material.onSurfaceVariant }]} />
              <SheetScrolling value={scrolling}>{children}</SheetScrolling>
            </Animated.View>
          </GestureDetector>
        </AboveKeyboard>
        {hostsNotices && <SnackbarHost inModal />}
      </GestureHandlerRootView>
    </Modal>
  );
}

const growth = LinearTransition.duration(motionTokens.duration.standard);

function ignore() {}

const styles = StyleSheet.create({
  window: { flex: 1 },
  place: { flex: 1, justifyContent: 'flex-end', alignItems: 'center' },
  sheet: { flexShrink: 1, maxWidth: '100%', overflow: 'hidden' },
  handle: {
    width: 32,
    height: 4,
    borderRadius: 2,
    marginVertical: (sheetHandleHeight - 4) / 2,
    alignSelf: 'center',
  },
});
