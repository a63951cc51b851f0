/*
 * Shows one picture in a modal over everything else, with a close button above it. The image's
 * dismissal, the button and the system's request to close, such as Android's back, all end in
 * onClose; the viewer holds no open state, so its owner has to remove it.
 */
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Modal } from '@/platform/modal';
import { Pressable } from '@/platform/pressable';
import { colorRoles, Glyph, SnackbarHost, useTokens } from '@/ui';
import type { PictureSource } from './pictureSource';
import { ZoomableImage } from './ZoomableImage';

/**
 * Fixed to the dark roles, whatever theme the app is in.
 */
const dark = colorRoles.ios.dark;

type MediaViewerProps = { source: PictureSource; label: string; onClose(): void };

/** A picture over the whole screen. */
export function MediaViewer({ source, label, onClose }: MediaViewerProps) {
  // The button comes after the image so that it lies on top and gets the touches there.
  return (
    <Modal
      transparent
      animationType="fade"
      aria-label={label}
      statusBarTranslucent
      navigationBarTranslucent
      onRequestClose={onClose}
    >
      <View style={{ flex: 1, backgroundColor: dark.background }}>
        <ZoomableImage source={source} label={label} onDismiss={onClose} />
        <ViewerClose onPress={onClose} />
        <SnackbarHost inModal />
      </View>
    </Modal>
  );
}

function ViewerClose({ onPress }: { onPress(): void }) {
  const { touchTarget } = useTokens();
  // The modal reaches under the status bar, so the button has to be moved down by the inset.
  const { top } = useSafeAreaInsets();
  return (
    <Pressable
      role="button"
      aria-label="Close"
      hitSlop={4}
      onPress={onPress}
      style={({ pressed }) => ({
        position: 'absolute',
        top: top + 8,
        left: 16,
        width: touchTarget,
        height: touchTarget,
        borderRadius: touchTarget / 2,
        alignItems: 'center',
        justifyContent: 'center',
        backgroundColor: dark.fill,
        opacity: pressed ? 0.7 : 1,
      })}
    >
      <Glyph name="close" size={22} color={dark.label} />
    </Pressable>
  );
}
