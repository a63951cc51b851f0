import { useTokens } from '../theme';
import { ActionLabel } from './ActionLabel';
import { actionMetrics, actionMinHeight, sidedShape, type ActionSize } from './actionMetrics';
import { actionTone, buttonColors, toneContentColor, type ActionTone } from './actionTones';
import type { KitIcon } from './kitIcons';
import { MaterialButton } from './MaterialButton';
import { MaterialHost } from './MaterialHost';
import { useDisplayScale } from './useDisplayScale';

export type MaterialActionProps = {
  label: string;
  onPress: () => void;
  tone?: ActionTone;
  secondary?: boolean;
  destructive?: boolean;
  disabled?: boolean;
  /** Its press costs something, which the label says or these words: see `Pressable`. */
  onceSeen?: boolean | string;
  /** Shows an indicator in place of the icon; presses are ignored. */
  loading?: boolean;
  size?: ActionSize;
  shape?: 'round' | 'square';
  icon?: KitIcon;
  /** Fills the width it is given. */
  fill?: boolean;
  /** Takes an equal share of its row, whatever `fill` says. */
  weighted?: boolean;
  accessibilityLabel?: string;
  accessibilityHint?: string;
};

/** The one button of the app. */
export function MaterialAction({
  label,
  onPress,
  tone: givenTone,
  secondary,
  destructive = false,
  disabled,
  onceSeen,
  loading,
  size = 's',
  shape = 'round',
  icon,
  fill,
  weighted,
  accessibilityLabel,
  accessibilityHint,
}: MaterialActionProps) {
  const { material } = useTokens();
  const display = useDisplayScale();
  const tone = actionTone({ tone: givenTone, secondary });
  const { padding, square } = actionMetrics[size];
  return (
    <MaterialButton
      {...actionMinHeight(size, display)}
      colors={buttonColors(tone, destructive, material)}
      disabled={disabled}
      onceSeen={onceSeen === true ? (accessibilityLabel ?? label) : onceSeen || undefined}
      busy={loading}
      accessibilityLabel={accessibilityLabel}
      accessibilityHint={accessibilityHint}
      onPress={onPress}
      style={[
        { paddingHorizontal: padding, maxWidth: '100%' },
        shape === 'square' && sidedShape(square, square),
        weighted ? { flex: 1 } : fill && { width: '100%' },
      ]}
    >
      <ActionLabel
        label={label}
        icon={icon}
        size={size}
        progress={loading ? toneContentColor(tone, destructive, material) : undefined}
      />
    </MaterialButton>
  );
}

/** The button among ordinary views, with room for its touch target. */
export function NativeAction(props: MaterialActionProps) {
  const { touchTarget } = useTokens();
  return (
    <MaterialHost
      matchContents={props.fill ? 'vertical' : true}
      style={[
        { minHeight: touchTarget, justifyContent: 'center', flexShrink: 1 },
        props.fill && { width: '100%' },
      ]}
    >
      <MaterialAction {...props} />
    </MaterialHost>
  );
}
