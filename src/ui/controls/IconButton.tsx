import type { IconName } from '../glyphs';
import { Icon } from '../text';
import { useTokens } from '../theme';
import { RoundButton } from './RoundButton';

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
  const { colors } = useTokens();
  return (
    <RoundButton label={label} onPress={onPress} hitSlop={4}>
      <Icon name={icon} color={color ?? (navigation ? colors.label : colors.labelSecondary)} />
    </RoundButton>
  );
}
