import {
  createContext,
  memo,
  useContext,
  useState,
  type ComponentProps,
  type ReactNode,
} from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import Animated, { interpolate, useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import { Pressable } from '@/platform/pressable';
import { springTo } from '../motion';
import { useReducedMotion, useTokens } from '../theme';

/** The colour of the rows beneath it, where the ground isn't the ordinary one. */
export const SegmentedSurface = createContext<string | undefined>(undefined);

/** The layout of a row that begins with a person. */
export const personRowContent = { paddingLeft: 16, gap: 12 } satisfies ViewStyle;

export type SegmentedRowProps = Omit<ComponentProps<typeof View>, 'children' | 'style'> & {
  /** Whether the row opens or closes its group, which rounds its outer corners. */
  first?: boolean;
  last?: boolean;
  selected?: boolean;
  disabled?: boolean;
  onPress?: () => void;
  /** It is there to be tapped again and again. */
  repeatedly?: boolean;
  /** What a press does that costs something: see `Pressable`. */
  onceSeen?: string;
  onLongPress?: () => void;
  color?: string;
  contentStyle?: StyleProp<ViewStyle>;
  /** Stands at the end, outside what is pressed. */
  trailing?: ReactNode;
  children?: ReactNode;
};

/** One of several rounded rows that stand close together. */
export const SegmentedRow = memo(function SegmentedRow({
  first,
  last,
  selected = false,
  disabled = false,
  onPress,
  repeatedly,
  onceSeen,
  onLongPress,
  color,
  contentStyle,
  trailing,
  children,
  ...element
}: SegmentedRowProps) {
  const { colors, material, radius, ripple, stateLayer, touchTarget } = useTokens();
  const surroundingColor = useContext(SegmentedSurface);
  const corner = (outer?: boolean) => radius[outer || selected ? 'segmentOuter' : 'segmentInner'];
  const press = usePressMotion(corner(first), corner(last), !selected);
  const pressable = onPress != null || onLongPress != null;

  const content = (
    <View
      style={[
        styles.content,
        {
          minHeight: Math.max(64, touchTarget),
          opacity: disabled ? stateLayer.disabledContent : 1,
        },
        contentStyle,
      ]}
    >
      {children}
    </View>
  );
  const surface = (inside: ReactNode) => (
    <Animated.View
      style={[
        styles.surface,
        {
          backgroundColor: selected
            ? material.secondaryContainer
            : (color ?? surroundingColor ?? colors.cell),
        },
        press.corners,
      ]}
    >
      {press.started && (
        <Animated.View style={[styles.pressLayer, { backgroundColor: ripple }, press.layer]} />
      )}
      {inside}
    </Animated.View>
  );
  const touchable = (inside: ReactNode, style?: ViewStyle) =>
    pressable ? (
      <Pressable
        {...element}
        disabled={disabled}
        onPress={onPress}
        repeatedly={repeatedly}
        onceSeen={onceSeen}
        onLongPress={onLongPress}
        onPressIn={press.onPressIn}
        onPressOut={press.onPressOut}
        style={style}
      >
        {inside}
      </Pressable>
    ) : (
      <View {...element} style={style}>
        {inside}
      </View>
    );

  if (trailing == null) return touchable(surface(content));
  return surface(
    <View style={styles.line}>
      {touchable(content, styles.beforeTrailing)}
      {trailing}
    </View>,
  );
});

/** A layer that shows the press, and corners that swell towards the outer ones meanwhile. */
function usePressMotion(top: number, bottom: number, mayMorph: boolean) {
  const outer = useTokens().radius.segmentOuter;
  const morphs = !useReducedMotion() && mayMorph;
  const pressed = useSharedValue(0);
  const morph = useSharedValue(0);
  // Most rows of a list are never pressed, so the layer is made by the first press.
  const [started, setStarted] = useState(false);
  const follow = (target: number) => {
    setStarted(true);
    pressed.value = springTo(target, 'effects');
    // The press itself may have selected the row, whose corners have to come back all the same.
    if (morphs || target === 0) morph.value = springTo(target, 'expressive');
  };
  const layer = useAnimatedStyle(() => ({ opacity: pressed.value }));
  const corners = useAnimatedStyle(() => {
    const share = morphs ? morph.value : 0;
    const topRadius = interpolate(share, [0, 1], [top, outer]);
    const bottomRadius = interpolate(share, [0, 1], [bottom, outer]);
    return {
      borderTopLeftRadius: topRadius,
      borderTopRightRadius: topRadius,
      borderBottomLeftRadius: bottomRadius,
      borderBottomRightRadius: bottomRadius,
    };
  });
  return { started, layer, corners, onPressIn: () => follow(1), onPressOut: () => follow(0) };
}

const styles = StyleSheet.create({
  surface: { overflow: 'hidden' },
  pressLayer: { position: 'absolute', inset: 0, pointerEvents: 'none' },
  content: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    paddingHorizontal: 16,
    paddingVertical: 12,
  },
  line: { flexDirection: 'row', alignItems: 'center' },
  beforeTrailing: { flex: 1, minWidth: 0 },
});
