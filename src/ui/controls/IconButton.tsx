import { Pressable } from '@/platform/pressable';
import type { IconName } from '../glyphs';
import { Icon } from '../text';
import { useTokens } from '../theme';

export type IconButtonProps = {
  label: string;
  icon: IconName;
  onPress: () => void;
  /** Whether it moves between screens, which makes it stand out more. */
  navigation?: boolean;
  color?: string;
};

/** A round button with an icon alone. */
export function IconButton({
  label,
  icon,
  onPress,
  navigation = icon === 'chevron-back' || icon === 'close',
  color,
}: IconButtonProps) {
  const { colors, ripple, touchTarget } = useTokens();
  const radius = touchTarget / 2;
  return (
    <Pressable
      role="button"
      aria-label={label}
      onPress={onPress}
      hitSlop={4}
      android_ripple={{ color: ripple, borderless: true, radius }}
      style={{
        minWidth: touchTarget,
        minHeight: touchTarget,
        borderRadius: radius,
        alignItems: 'center',
        justifyContent: 'center',
      }}
    >
      <Icon name={icon} color={color ?? (navigation ? colors.label : colors.labelSecondary)} />
    </Pressable>
  );
}
