/*
 * Shows a menu in a modal window, placed by the view it opens from. `DropdownMenu` wraps the
 * anchor in a view that can be measured and mounts `Popup` while `open` is true; `Popup` lays the
 * menu out unseen, measures the anchor and takes its place from `menuPlacement`. The caller owns
 * `open`: a tap beside the menu, the system's back and a change of surroundings all just call
 * `onDismiss`.
 */
import { usePathname } from 'expo-router';
import { useEffect, useEffectEvent, useRef, useState, type ReactNode, type RefObject } from 'react';
import {
  ScrollView,
  useWindowDimensions,
  View,
  type LayoutChangeEvent,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import { Modal } from '@/platform/modal';
import { DismissArea } from '../controls';
import { Enter } from '../motion';
import { useTokens } from '../theme';
import { menuMargin, menuPlacement } from './menuPlacement';

export type DropdownMenuProps = {
  open: boolean;
  /** A tap beside the menu, or the system's back. */
  onDismiss: () => void;
  /** What the menu opens from. */
  anchor: ReactNode;
  /**
   * Goes to the view around the anchor, not to the menu.
   */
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
  const holder = useRef<View>(null);
  // `collapsable={false}` keeps Android from flattening this view away, which would leave nothing
  // to measure.
  return (
    <View ref={holder} collapsable={false} style={style} testID={testID}>
      {anchor}
      {open && (
        <Popup anchor={holder} onDismiss={onDismiss}>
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
  anchor: RefObject<View | null>;
  onDismiss: () => void;
  children?: ReactNode;
}) {
  const { elevation, material, radius } = useTokens();
  const window = useWindowDimensions();
  // Path, width and height are joined into one string, so a change in any of them counts as a
  // move.
  useOnceMoved(`${usePathname()} ${window.width} ${window.height}`, onDismiss);
  const [place, setPlace] = useState<{ left: number; top: number }>();
  // Runs at each layout of the menu, so one whose items change its size is placed anew. Its size
  // comes from the event and the anchor's place from a measurement that answers by callback.
  const takePlace = ({ nativeEvent: { layout: menu } }: LayoutChangeEvent) =>
    anchor.current?.measureInWindow((x, y, width, height) =>
      setPlace(menuPlacement({ anchor: { x, y, width, height }, menu, window })),
    );
  return (
    <Modal transparent statusBarTranslucent navigationBarTranslucent onRequestClose={onDismiss}>
      <DismissArea onPress={onDismiss} />
      <View
        onLayout={takePlace}
        // Unseen until it is where it belongs.
        style={[{ position: 'absolute', opacity: place ? 1 : 0 }, place]}
      >
        <Enter>
          <ScrollView
            role="menu"
            keyboardShouldPersistTaps="handled"
            style={{
              minWidth: 112,
              maxWidth: Math.min(280, window.width - 2 * menuMargin),
              maxHeight: window.height - 2 * menuMargin,
              borderRadius: radius.segmentOuter,
              backgroundColor: material.surfaceContainer,
              // In the dark no shadow sets it apart from the tiles that it covers.
              borderWidth: 1,
              borderColor: material.outlineVariant,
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

/** A menu belongs to its anchor, which another screen covers and a turned window moves. */
function useOnceMoved(surroundings: string, onMoved: () => void): void {
  // State keeps its first value, so this stays what it was when the popup was mounted. Each
  // opening mounts a new one and starts afresh.
  const [opened] = useState(surroundings);
  // Calls the newest `onMoved` without making it a dependency, so a caller's inline function
  // doesn't run the effect again.
  const moved = useEffectEvent(onMoved);
  useEffect(() => {
    if (surroundings !== opened) moved();
  }, [surroundings, opened]);
}
