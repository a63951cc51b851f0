/*
 * Lays out a row of equally wide buttons, either joined into one shape or set apart. ButtonGroup
 * hosts the row with the height of a touch target, ButtonGroupRow works out each button's corners
 * from its position, and GroupButton draws it. The size and the display scale decide both the
 * height and the outer corners, so the two stay in step.
 */
import { View, type StyleProp, type ViewStyle } from 'react-native';
import { useTokens } from '../theme';
import { ActionLabel } from './ActionLabel';
import { actionHeight, actionMinHeight, sidedShape, type ActionSize } from './actionMetrics';
import { buttonColors, type ActionTone } from './actionTones';
import type { KitIcon } from './kitIcons';
import { MaterialButton } from './MaterialButton';
import { MaterialHost } from './MaterialHost';
import { useDisplayScale } from './useDisplayScale';

export type ButtonGroupItem = {
  /**
   * Must be unique within the group, since React tells the buttons apart by it.
   */
  key: string;
  label: string;
  icon?: KitIcon;
  tone?: ActionTone;
  disabled?: boolean;
  /** Its press costs something: see `Pressable`. */
  onceSeen?: boolean;
  accessibilityLabel?: string;
  onPress: () => void;
};

export type ButtonGroupProps = {
  items: readonly ButtonGroupItem[];
  /** Connected buttons make one shape together. */
  variant?: 'connected' | 'standard';
  size?: ActionSize;
  modifiers?: StyleProp<ViewStyle>;
};

/**
 * The corner where connected buttons meet; the ends of the row are rounder.
 */
const innerCorner = 8;

/** Buttons that share the width equally. */
export function ButtonGroupRow({
  items,
  variant = 'connected',
  size = 's',
  modifiers,
}: ButtonGroupProps) {
  const connected = variant === 'connected';
  // Half the height makes the ends semicircular. Of three connected buttons the first gets (outer,
  // 8), the middle (8, 8) and the last (8, outer); a single one gets outer on both sides.
  const outerCorner = actionHeight(size, useDisplayScale()) / 2;
  return (
    <View
      style={[
        { flexDirection: 'row', alignItems: 'center', width: '100%', gap: connected ? 2 : 8 },
        modifiers,
      ]}
    >
      {items.map((item, index) => (
        <GroupButton
          {...item}
          key={item.key}
          size={size}
          crowded={items.length > 4}
          shape={
            connected &&
            sidedShape(
              index === 0 ? outerCorner : innerCorner,
              index === items.length - 1 ? outerCorner : innerCorner,
            )
          }
        />
      ))}
    </View>
  );
}

export function GroupButton({
  label,
  icon,
  tone = 'tonal',
  size,
  shape,
  crowded,
  onceSeen,
  ...button
}: Omit<ButtonGroupItem, 'key'> & {
  size: ActionSize;
  shape: ViewStyle | false;
  /**
   * Set above four items, where side padding shrinks from 10 to 2 to leave the labels more room.
   */
  crowded?: boolean;
}) {
  const { material } = useTokens();
  return (
    <MaterialButton
      {...button}
      onceSeen={onceSeen ? label : undefined}
      {...actionMinHeight(size, useDisplayScale())}
      colors={buttonColors(tone, false, material)}
      style={[{ flex: 1, paddingHorizontal: crowded ? 2 : 10 }, shape]}
    >
      <ActionLabel label={label} icon={icon} size={size} />
    </MaterialButton>
  );
}

/** The row among ordinary views, with room for its touch targets. */
export function ButtonGroup(props: ButtonGroupProps) {
  const { touchTarget } = useTokens();
  return (
    <MaterialHost
      matchContents="vertical"
      style={{ width: '100%', minHeight: touchTarget, justifyContent: 'center' }}
    >
      <ButtonGroupRow {...props} />
    </MaterialHost>
  );
}
