import { useLayoutEffect, useRef, useState, type ReactNode } from 'react';
import {
  Modal,
  Pressable,
  ScrollView,
  StyleSheet,
  useWindowDimensions,
  View,
  type LayoutChangeEvent,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import { Enter } from '../motion';
import { useTokens } from '../theme';
import { menuMargin, menuPlacement, type Box } from './menuPlacement';

export type DropdownMenuProps = {
  open: boolean;
  /** A tap beside the menu, or the system's back. */
  onDismiss: () => void;
  /** What the menu opens from. */
  anchor: ReactNode;
  style?: StyleProp<ViewStyle>;
  testID?: string;
  children?: ReactNode;
};

/** Material's dropdown menu. Its items are `MenuItem`s. */
export function DropdownMenu({
  open,
  onDismiss,
  anchor,
  style,
  testID,
  children,
}: DropdownMenuProps) {
  const place = useRef<View>(null);
  const [box, setBox] = useState<Box>();
  useLayoutEffect(() => {
    if (!open) return setBox(undefined);
    place.current?.measureInWindow((x, y, width, height) => setBox({ x, y, width, height }));
  }, [open]);
  return (
    <View ref={place} collapsable={false} style={style} testID={testID}>
      {anchor}
      {open && box && (
        <Popup anchor={box} onDismiss={onDismiss}>
          {children}
        </Popup>
      )}
    </View>
  );
}

function Popup({
  anchor,
  onDismiss,
  children,
}: {
  anchor: Box;
  onDismiss: () => void;
  children?: ReactNode;
}) {
  const { elevation, material, radius } = useTokens();
  const window = useWindowDimensions();
  const [menu, setMenu] = useState<{ width: number; height: number }>();
  return (
    <Modal transparent statusBarTranslucent navigationBarTranslucent onRequestClose={onDismiss}>
      <Pressable
        aria-hidden
        importantForAccessibility="no"
        tabIndex={-1}
        onPress={onDismiss}
        style={StyleSheet.absoluteFill}
      />
      <View
        onLayout={({ nativeEvent }: LayoutChangeEvent) => setMenu(nativeEvent.layout)}
        style={[
          { position: 'absolute', opacity: menu ? 1 : 0 },
          menu && menuPlacement({ anchor, menu, window }),
        ]}
      >
        <Enter>
          <ScrollView
            role="menu"
            style={{
              minWidth: 112,
              maxWidth: Math.min(280, window.width - 2 * menuMargin),
              maxHeight: window.height - 2 * menuMargin,
              borderRadius: radius.segmentOuter,
              backgroundColor: material.surfaceContainer,
              boxShadow: elevation.raised,
            }}
            contentContainerStyle={{ paddingVertical: 8 }}
          >
            {children}
          </ScrollView>
        </Enter>
      </View>
    </Modal>
  );
}
